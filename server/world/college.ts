/*
 * Describes what a merchant's college holds and builds its starting state from the people and a
 * moment. Courses are made first, because channels, camps, summaries and learning refer to them by
 * id; channels and camps share a base and group those ids into chapters. Writers are drawn in turn
 * from the staff of merchant 1, and times count back from `now`, so the same input gives the same
 * data.
 */
import type { Person } from './people'
import type { Comment } from './records'

/** Who may see something of the college: 1 all staff, 2 the boss, 3 who leads, 4 those that are named. */
export interface Audience {
  rule_type: number
  user_ids: number[]
}

export interface Course extends Audience {
  id: number
  mch_id: number
  title: string
  /** 1 text and pictures, 3 film, 8 document. */
  goodtype: number
  /** Of the film or the document. */
  url: string
  description: string
  pictures: string
  /** HTML. */
  showdetail: string
  views: number
  /** 1: valid. */
  status: number
  /** 1: open to comments. */
  is_comment: number
  /** 1: among the newest on the college's first page. */
  is_recommend: number
  created: Date
}

/** A chapter of a channel, or a stage of a camp. */
export interface Chapter {
  id: number
  title: string
  /** Ids of its courses, in their order. */
  courses: number[]
}

/**
 * What channels and camps have in common. Chapters hold ids instead of courses, so one course can
 * stand in several: 601 is in channel 701 and in camp 801.
 */
interface Container extends Audience {
  id: number
  mch_id: number
  title: string
  description: string
  cate_picture: string
  /** HTML. */
  showdetail: string
  /** 1: valid. */
  status: number
  /** Such as "2024-05-01 10:00:00", or empty. */
  start_time: string
  end_time: string
  chapters: Chapter[]
}

export interface Channel extends Container {
  channel_type: number
  sort: number
  subscribe_num: number
  /** 1: shown to learners. */
  showstatus: number
}

export interface Camp extends Container {
  /** 1 free, 2 every course opens the next one. */
  task_mode: number
  /** 1: a course counts once the learner has commented on it. */
  comment_mode: number
}

export interface Summary {
  id: number
  course_id: number
  user_id: number
  content: string
  comments: Comment[]
  created: Date
}

export interface Question {
  id: number
  mch_id: number
  user_id: number
  content: string
  /** Its category, or 0. */
  category: number
  view: number
  answers: { id: number, user_id: number, content: string, great: boolean, created: Date }[]
  created: Date
}

export interface College {
  courses: Course[]
  /** No camp has the id of a channel. */
  channels: Channel[]
  camps: Camp[]
  /** Check-ins are practices. */
  summaries: Summary[]
  learning: { user_id: number, course_id: number, created: Date }[]
  /** 1 courses, 2 channels, 3 questions. */
  collegeStars: { id: number, user_id: number, type: number, join_id: number }[]
  questions: Question[]
}

const HOUR = 3_600_000

/**
 * Chapters pick courses by their place in this list, and the documents follow it from place 14, so
 * an entry added or removed here shifts those choices.
 */
const COURSES: [title: string, goodtype: number][] = [
  ['面部补水手法详解', 3], ['敏感肌的护理禁忌', 1], ['肩颈舒缓十二式', 3], ['第一次到店怎么聊', 1], ['院线产品手册', 8],
  ['提拉手法：力度与方向', 3], ['客户说“太贵了”怎么回', 1], ['仪器消毒七步', 1], ['眼周护理全流程', 3], ['晨会怎么开才有用', 1],
  ['栖禾的服务信条', 1], ['从一间小店说起', 3], ['新品项：童颜微晶', 3], ['音波提拉适应人群', 1],
]
const DOCUMENTS = ['开店筹备清单', '新客接待话术', '会员卡设计模板', '节日活动方案', '员工手册范本', '绩效考核表', '客诉处理流程', '消毒记录表', '院装产品对照表', '年度经营计划', '招聘面试问答', '晨夕会流程']

const TALKS = ['力度从耳前往发际线带，慢一点效果更好。', '先问客户上次护理后的感受，再说今天的安排。', '记住了：消毒之后要静置十分钟。']
/**
 * The place of a question sets its id, its age and who asks it. At even places the first answer is
 * marked great.
 */
const QUESTIONS: [content: string, category: number, answers: string[]][] = [
  ['客户做完音波提拉两天后还有轻微肿胀，怎么回复比较好？', 19, ['先说明这是正常反应，一般三到五天会消退，再约一次回访。', '提醒冰敷和少熬夜，发一张护理提示图。']],
  ['沉睡半年的客户，第一条消息发什么？', 21, ['别急着推活动，先问候，再提她上次做的项目。']],
  ['新来的同事不敢独立接待，怎么带？', 22, ['先跟三单，再换她主接待，你在旁边。', '让她先练开场白，录下来自己听。', '把流程贴在工作台内侧。']],
  ['碎月无暇适合换季的敏感肌吗？', 20, []],
  ['两位同事排班总冲突，有什么好办法？', 23, ['用预约表提前一周定班，月底再调一次。']],
  ['童颜微晶做完当天能化妆吗？', 24, ['建议隔天，当天只用修护面膜。']],
]

/**
 * Spreading this copies only the reference, so the courses, channels and camps share one
 * `user_ids` array: give a record a new array instead of pushing into this one.
 */
const everybody = { rule_type: 1, user_ids: [] }

export function seedCollege(people: Person[], now: Date): College {
  // People without a store are left out. Somebody has to remain, since `who` reads an id from this
  // list.
  const staff = people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id)
  const hoursAgo = (hours: number) => new Date(now.getTime() - hours * HOUR)
  // Wraps round at the end of the staff, so a place may be larger than their number: with five of
  // them, 7 gives the third.
  const who = (at: number) => staff[at % staff.length].id

  // Ids run from 601 to 626 with the newest course first: the one at place 2 was made 55 hours
  // ago. The type decides the address: the film at place 0 gets `videos/0.mp4`, the document at
  // place 14 gets `documents/14.pdf`, and text gets none.
  const courses = [...COURSES, ...DOCUMENTS.map((title): [string, number] => [title, 8])].map(([title, goodtype], at): Course => ({
    ...everybody,
    id: 601 + at, mch_id: 1, title, goodtype,
    url: goodtype === 3 ? `videos/${at}.mp4` : goodtype === 8 ? `documents/${at}.pdf` : '',
    description: goodtype === 8 ? '' : '看完示范，再分步练习',
    pictures: at % 5 === 3 ? '' : `images/care/${at + 20}.svg`,
    showdetail: `<p>${title}：先看一遍完整示范，再分步练习。</p><p>每一步先说明再动手，做完问一句客户的感受。</p>`,
    views: at === 0 ? 12_345 : 40 + at * 37, status: 1, is_comment: 1, is_recommend: at < 6 ? 1 : 0, created: hoursAgo(at * 26 + 3),
  }))
  // Turns places among the courses into ids: 0, 5 and 8 give 601, 606 and 609. A place past the
  // end throws.
  const idsOf = (...places: number[]) => places.map(place => courses[place].id)
  // One counter serves channels and camps alike, so no chapter id repeats. It is raised before
  // use, in the order of the calls: channel 701 gets 901 and 902, and camp 802 ends with 914.
  let chapter = 900
  const chapters = (...given: [title: string, courses: number[]][]) => given.map(([title, ids]) => ({ id: ++chapter, title, courses: ids }))
  const container = { ...everybody, mch_id: 1, status: 1, start_time: '', end_time: '' }
  const about = (text: string) => `<p>${text}</p>`

  // Several values follow from the id: 703 gives `sort` 3, 222 subscribers and, as 703 % 4 is 3,
  // no picture.
  const channel = (id: number, channel_type: number, title: string, description: string, parts: Chapter[]): Channel => ({
    ...container, id, channel_type, title, description, showdetail: about(`${title}：${description}。`),
    cate_picture: id % 4 === 3 ? '' : `images/care/${id}.svg`, sort: id - 700, subscribe_num: 30 + id % 10 * 64, showstatus: 1, chapters: parts,
  })

  // Summaries run from the oldest, 182 hours ago, to the newest, 7 hours ago, alternating between
  // courses 601 and 604. Questions run the other way: the first is the newest and has the highest
  // id, 6, with answers 60 and 61. That 6 is the length of `QUESTIONS` and has to grow with it, or
  // a seventh question would get id 0.
  return {
    courses,
    channels: [
      channel(701, 1, '面部护理基本功', '从补水到提拉，一步一步练', chapters(['手法', idsOf(0, 5, 8)], ['皮肤常识', idsOf(1, 13)])),
      channel(702, 1, '身体养护', '肩颈与背部的舒缓手法', chapters(['肩颈', idsOf(2)])),
      channel(703, 1, '接待与沟通', '让客户愿意说，也愿意再来', chapters(['开场', idsOf(3)], ['异议', idsOf(6)], ['团队', idsOf(9)])),
      channel(704, 5, '栖禾内刊', '我们为什么这样做服务', chapters(['信条', idsOf(10, 11)])),
      channel(705, 7, '品项合作课堂', '合作品牌的讲师来讲', chapters(['新品', idsOf(12, 13)])),
      channel(706, 8, '实战文档', '开店和管理都用得上', chapters(['门店', courses.slice(14, 20).map(({ id }) => id)], ['管理', [...courses.slice(20).map(({ id }) => id), ...idsOf(4)]])),
    ],
    camps: [
      { ...container, id: 801, title: '新人七日营', description: '从接待到独立操作', cate_picture: 'images/care/81.svg', showdetail: about('每天一课，边学边练。'), task_mode: 2, comment_mode: 2, chapters: chapters(['第一阶段：接待', idsOf(3, 6)], ['第二阶段：手法', idsOf(0, 2)]) },
      { ...container, id: 802, title: '手法精进营', description: '给想再进一步的你', cate_picture: '', showdetail: about('按自己的节奏练。'), task_mode: 1, comment_mode: 1, chapters: chapters(['提拉', idsOf(5)], ['眼周', idsOf(8)]) },
    ],
    summaries: Array.from({ length: 26 }, (_, at) => ({
      id: at + 1, course_id: courses[at % 2 ? 3 : 0].id, user_id: who(at), content: TALKS[at % TALKS.length], created: hoursAgo((26 - at) * 7),
      comments: at % 4 ? [] : [{ id: 70_001 + at, user_id: who(at + 1), content: '说得好，我也试试' }],
    })),
    learning: staff.slice(3).map(({ id }) => ({ user_id: id, course_id: courses[3].id, created: hoursAgo(50) })),
    collegeStars: [],
    questions: QUESTIONS.map(([content, category, answers], at) => ({
      id: 6 - at, mch_id: 1, user_id: who(at + 1), content, category, view: 20 + at * 9, created: hoursAgo(at * 19 + 2),
      answers: answers.map((answer, of) => ({ id: (6 - at) * 10 + of, user_id: who(at + of + 2), content: answer, great: of === 0 && at % 2 === 0, created: hoursAgo(at * 19 + 1) })),
    })),
  }
}
