/*
 * Fills the daily life of the first merchant's staff: care records, practices, customer reviews
 * and messages, with labels for four merchants beside them. Nothing is random: each value follows
 * from its place in a list, so the same input gives the same data. Records and practices both
 * start from `entry`, which settles author, store, likes, comments and time, and then add what is
 * their own. They share one counter for comment ids, so the order in which they are built decides
 * those ids.
 */
import type { Customer, Service } from './customers'
import { memberKey } from './members'
import type { Person } from './people'
import { PRACTISED } from './training'

export interface Comment {
  id: number
  user_id: number
  content: string
}

interface Entry {
  id: number
  mch_id: number
  /** Where its author worked then. */
  store_id: number
  user_id: number
  content: string
  likes: number[]
  best: boolean
  comments: Comment[]
  created: Date
}

/** What a record says and shows of one service. */
export interface ServiceNote {
  product_id: number
  content: string
  before: string[]
  after: string[]
  /** Its pictures are offered to the case diaries. */
  is_spokesman: boolean
}

export interface CareRecord extends Entry {
  customer: number
  type: number
  services: number[]
  amount: number
  /** Below the static base, or whole addresses. */
  pictures: string[]
  notes?: ServiceNote[]
}

export interface Practice extends Entry {
  type: '语音' | '文字' | '视频'
  files: string[]
  duration: number
  /** The guide that was practised, or the course. */
  join_id?: number
  course_id?: number
}

export interface Message {
  id: number
  mch_id: number
  user_id: number
  read: boolean
  title: string
  content: string
  jump_url: string
  created: Date
}

/** What a merchant's material library is sorted by. */
export interface Label {
  id: number
  mch_id: number
  name: string
  /** The number of its picture. */
  icon_id: number
  join_id?: number
}

/** What a customer says about a member of staff. */
export interface StaffReview {
  id: number
  mch_id: number
  user_id: number
  customer: number
  services: string[]
  stars: number
  content: string
  created: Date
}

export interface Records {
  cardReviews: StaffReview[]
  records: CareRecord[]
  practices: Practice[]
  messages: Message[]
  labels: Label[]
  /** Labels that a member is interested in, by `memberKey`. */
  interests: Map<string, number[]>
}

/**
 * Looked up by the type of a record, which starts at 1. The empty list only fills place 0.
 */
const TEXTS = [
  [],
  ['到店做了深层补水，两颊泛红比上次轻，建议两周后复诊。', '客户反馈睡眠好转，肩颈明显放松，约了下周同一时间。', '今天换了温和配方，全程无刺痛，效果满意。'],
  ['电话回访：护理后皮肤稳定，提醒继续使用修护精华。', '微信回访，客户说脱皮减少，发了居家护理步骤。'],
  ['计划下次推荐眼部抗皱疗程，先做体验。', '客户关注提拉项目，准备好案例和报价。'],
  ['六次疗程：前三次补水修护，后三次提拉紧致，每周一次。', '先做头皮养护四次，再评估是否加疗程。'],
  ['护理前后对比存档。', '第三次护理照片，痘印淡了不少。'],
  ['生日当天送上祝福和护理券，客户很开心。', '天气转凉，提醒注意保湿，顺便问候近况。'],
]
const COMMENTS = ['做得很细致！', '这个案例可以分享给新人', '下次记得拍侧面照', '客户反馈真好']
const PRACTICE = ['今天练习了补水手法第二节，力度还要更轻。', '话术练习：第一次到店客户的开场白。', '完成肩颈舒缓全流程，用时四十分钟。']
const NEWS = [
  { title: '预约提醒', content: '明天 10:30 有一位客户预约了深层补水护理，请提前准备。', jump_url: '/pages/pagestore/calendars/index' },
  { title: '任务提醒', content: '你有 3 项任务今天到期，记得完成。', jump_url: '/pages/pagestore/tabbar/home' },
  { title: '客户关怀', content: '本周有 2 位客户生日，送上一份问候吧。', jump_url: '/pages/pagestore/clientele/index' },
  { title: '课程上新', content: '新的护理课程已上线，欢迎学习。', jump_url: '/pages/pagestore/tabbar/college' },
  { title: '预约变更', content: '方雨晴把肩颈舒缓改到了周五 15:00。', jump_url: '/pages/pagestore/calendars/index' },
  { title: '元气值到账', content: '昨天的护理记录被评为精华，元气值加 10。', jump_url: '/pages/pagestore/tabbar/my' },
  { title: '沉睡客户', content: '有 4 位客户超过 60 天没有到店，试着联系一下。', jump_url: '/pages/pagestore/clientele/index' },
]
const MINUTE = 60_000

/**
 * Goes round the list, so `n` can be larger than its length: with four values, 6 gives the third.
 * An empty list gives `undefined`, on which callers that read a field at once would throw.
 */
const pick = <Value>(values: Value[], n: number) => values[n % values.length]
/** Moves on by one with every round of eight, so that not everybody always does the same. */
const mixed = (at: number) => at + Math.trunc(at / 8)

const PRAISE = ['手法很专业，做完整个人都放松了。', '讲解很耐心，回家怎么护理也交代得清楚。', '环境安静，准时开始，没有推销。', '皮肤状态明显好多了，下次还约她。', '肩颈舒服多了，推荐给同事了。']

/**
 * Place and length both count: merchant 2 has the ids 10 to 18, so one more name would move the
 * labels of all merchants after the first. The ninth name is the one that gets a `join_id`, and
 * the seeded interests refer to ids 1 and 2.
 */
const LABELS = ['护肤知识', '朋友圈文案', '节日海报', '项目介绍', '案例对比', '居家护理', '门店活动', '养生', '彩妆']

/** What leads a boss to the web forms of a store, to the wallet and to an article. */
function officeNews(staff: Person[], now: Date): Message[] {
  // The number goes into the message id, so 9 becomes 4909, and also into the JSON in the link.
  // That JSON is encoded because its quotes and braces cannot stand in a query as they are.
  const forms: [pNum: number, title: string, content: string][] = [
    [9, '顾客问卷', '选一家门店，邀请到店的顾客填写问卷。'], [10, '门店表格', '新品体验的报名表可以按门店发布了。'],
  ]
  return staff.filter(({ is_boss }) => is_boss === 1).flatMap(({ id: user_id, mch_id }) => [
    ...forms.map(([pNum, title, content]) => ({
      id: 4900 + pNum, mch_id, user_id, read: false, title, content, created: now,
      jump_url: `/pages/pagestore/storeadmin/storeList?data=${encodeURIComponent(JSON.stringify({ action_id: mch_id, user_id, pNum }))}`,
    })),
    { id: 4920, mch_id, user_id, read: false, title: '余额到账', content: '昨天的商城收入已计入钱包，随时可以提现。', created: now, jump_url: '/pages/pagestore/myCha/myCha' },
    { id: 4921, mch_id, user_id, read: false, title: '行业动态', content: '换季护理：先修护，再焕肤。', created: now, jump_url: '/pagesC/consulting/index?key=autumn-care' },
  ])
}

export function seedRecords(people: Person[], customers: Customer[], services: Service[], now: Date): Records {
  const staff = people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id)
  // Counts on through records and then practices, so that no two comments share an id. The first
  // record takes 1 and 2, the fourth takes 3.
  let comment = 0
  // `gap` is the number of minutes between neighbours: with 47, place 2 was written 106 minutes
  // ago. Every fifth place gets two comments, and every third of the others gets one. The content
  // is left to the caller.
  const entry = (id: number, at: number, gap: number) => {
    const { id: user_id, mch_id, mch_store_id: store_id } = pick(staff, mixed(at) * 5 + 1)
    return {
      id, mch_id, store_id, user_id,
      likes: staff.slice(0, at % 4).map(person => person.id),
      best: at % 9 === 4,
      comments: Array.from({ length: at % 5 === 0 ? 2 : at % 3 === 0 ? 1 : 0 }, (_, of) => ({ id: ++comment, user_id: pick(staff, at + of).id, content: pick(COMMENTS, at + of) })),
      created: new Date(now.getTime() - (at * gap + 12) * MINUTE),
    }
  }

  return {
    cardReviews: Array.from({ length: 64 }, (_, at) => ({
      id: at + 1,
      mch_id: 1,
      user_id: pick(staff, mixed(at)).id,
      customer: pick(customers, at * 3).id,
      services: [pick(services.slice(0, 8), at).product_name, ...at % 3 === 0 ? [pick(services.slice(0, 8), at + 3).product_name] : []],
      stars: at % 7 === 6 ? 4 : 5,
      content: pick(PRAISE, at),
      created: new Date(now.getTime() - (at * 31 + 5) * 60 * MINUTE),
    })),
    records: Array.from({ length: 520 }, (_, at) => {
      // A type comes back every eight places. With a bare `at`, type 2 would show the same one of
      // its two texts each time, as 1, 9 and 17 are all odd; `mixed` makes them 1, 10 and 19,
      // which alternate.
      const type = [1, 2, 1, 5, 6, 4, 1, 3][at % 8]
      const served = entry(30_000 - at, at, 47)
      // The author has to be known first, because a record is about a customer of the author's own
      // store. Each store with staff therefore needs at least one customer.
      const own = customers.filter(({ store_id }) => store_id === served.store_id)
      return {
        ...served,
        type,
        content: pick(TEXTS[type], mixed(at)),
        customer: pick(own, at).id,
        services: type === 1 || type === 4 || type === 5 ? [pick(services.slice(0, 8), mixed(at) * 3).product_id] : [],
        amount: type === 1 ? 198 + at % 7 * 100 : 0,
        pictures: type === 5 ? [`images/care/${at}.svg`, `images/care/${at + 1}.svg`, `images/care/${at + 2}.svg`] : type === 1 && at % 3 === 0 ? [`images/care/${at}.svg`] : [],
      }
    }),
    practices: Array.from({ length: 60 }, (_, at) => {
      const type = pick<Practice['type']>(['语音', '文字', '视频'], at)
      // Text practices carry content but no file, duration or guide; the other two carry a file
      // and a guide but empty content. Films last 150 to 330 seconds.
      return {
        ...entry(9000 - at, at, 190),
        type,
        content: type === '文字' ? pick(PRACTICE, at) : '',
        files: type === '语音' ? [`audio/${at}.mp3`] : type === '视频' ? [`videos/${at}.mp4`] : [],
        // a film of the staff is longer than the clip that stands for it
        duration: type === '语音' ? 2 : type === '视频' ? 150 + at % 4 * 60 : 0,
        join_id: type === '文字' ? undefined : pick(PRACTISED, at).join_id,
      }
    }),
    messages: [...officeNews(staff, now), ...staff.flatMap((person, who) => Array.from({ length: 23 }, (_, at): Message => ({
      id: 5000 + who * 100 + at,
      mch_id: person.mch_id,
      user_id: person.id,
      read: at > 2,
      ...pick(NEWS, at),
      created: new Date(now.getTime() - (at * 5 + 1) * 60 * MINUTE),
    })))],
    labels: [1, 2, 3, 4].flatMap(mch_id => LABELS.map((name, at) => ({ id: (mch_id - 1) * LABELS.length + at + 1, mch_id, name, icon_id: at + 1, join_id: at === 8 ? 7 : undefined }))),
    interests: new Map(people.filter(({ mobile }) => mobile !== '13800138003').map(person => [memberKey(person), [1, 2]])),
  }
}
