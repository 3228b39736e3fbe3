import { addDays, timeText } from '../../src/rules/dates'
import type { Person } from './people'

/** What the staff have written down of a customer's spending; where they have not, finished appointments tell. */
export interface CustomerFigures {
  last_pay_amount: string
  last_pay_date: string
  this_year_target: string
}

/** A store's client. */
export interface Customer {
  id: number
  mch_id: number
  store_id: number
  user_name: string
  mobile: string
  headimgurl: string
  /** Grade 1 to 4, A to D. */
  consumerType: number
  /** One of `CUSTOMER_STATES`. */
  consumerState: number
  /** The technicians and consultants who look after her. */
  beautician: number[]
  consultant: number[]
  /** Where she stands in the sales cycle, by the id of a stage; 0: nowhere yet. */
  stage: number
  tags: number[]
  /** Date and time when the record was made, and by whom. */
  created: string
  creator: number
  /** Day of the last visit, where the staff have written one down; finished appointments say more. */
  visited: string
  instro: string
  /** What is left of her packages: lines joined by "|". */
  account_info: string
  /** What she spends, as the staff have written it down, and what each figure was about then. */
  figures: CustomerFigures
  figuresAbout: Partial<Record<keyof CustomerFigures, string>>
  /** The sum of a year as it was written down, and what finished appointments had told of that year by then. */
  years: Record<number, { sum: string, told: number }>
}

export const CUSTOMER_GRADES = [{ value: 1, name: 'A客' }, { value: 2, name: 'B客' }, { value: 3, name: 'C客' }, { value: 4, name: 'D客' }]
export const CUSTOMER_STATES = [{ value: 1, name: '活跃' }, { value: 2, name: '稳定' }, { value: 3, name: '沉睡' }, { value: 4, name: '流失' }]

/** The sales cycle. The app knows the ids of the first and the last group by their colours. */
export const STAGES = [
  {
    id: 1, name: '引流期', sub_list: [
      { id: 2, name: '新客建档', description: '第一次到店，了解需求并建立档案' },
      { id: 3, name: '首次体验', description: '完成体验项目，收集真实感受' },
      { id: 4, name: '体验回访', description: '三天内回访，邀约第二次到店' },
      { id: 16, name: '意向跟进', description: '有意向还未成交，保持联系' },
    ],
  },
  {
    id: 5, name: '成长期', sub_list: [
      { id: 6, name: '方案铺垫', description: '根据诊断说明适合的疗程方案' },
      { id: 7, name: '方案确认', description: '客户认可方案，确认次数与预算' },
      { id: 8, name: '成交跟进', description: '已经成交，安排护理并跟进效果' },
      { id: 9, name: '稳定到店', description: '按周期到店，满意度高' },
      { id: 10, name: '升级转介', description: '愿意升级项目或介绍朋友' },
    ],
  },
  {
    id: 12, name: '衰退期', sub_list: [
      { id: 13, name: '到店减少', description: '超过一个周期没有到店' },
      { id: 14, name: '沉睡唤醒', description: '超过两个月没有到店，需要唤醒' },
      { id: 15, name: '流失挽回', description: '明确表示不再到店，了解原因' },
    ],
  },
]

/** A stage and its group. */
export function stageOf(id: number) {
  return STAGES.flatMap(({ id: pid, sub_list }) => sub_list.map(stage => ({ ...stage, pid }))).find(stage => stage.id === id)
}

/** A service that a merchant's stores offer. */
export interface Service {
  product_id: number
  mch_id: number
  product_name: string
  price: number
  /** The category that it stands in. */
  item_id?: number
  /** Offered no more; old records keep its name. */
  gone?: boolean
}

/** A category of services. */
export interface ServiceItem {
  item_id: number
  mch_id: number
  item_name: string
}

/** What a record begins with, before anybody has said more. */
export const newRecord = () => ({
  headimgurl: 'images/icon1/noLogin.png',
  consumerType: 0,
  consumerState: 1,
  beautician: [],
  consultant: [],
  stage: 0,
  tags: [],
  visited: '',
  instro: '',
  account_info: '',
  figures: { last_pay_amount: '', last_pay_date: '', this_year_target: '' },
  figuresAbout: {},
  years: {},
})

export interface Customers {
  customers: Customer[]
  services: Service[]
  serviceItems: ServiceItem[]
}

const NAMES = ['方雨晴', '赵一诺', '钱多多', '孙若溪', '李思远', '吴静姝', '郑书瑶', '王若兰', '冯念念', '陈嘉禾', '卫采薇', '蒋小满', '韩晓彤', '杨柳青', '朱砂', '秦月明', '尤知夏', '许愿', '何清欢', '吕安然']
/** Name, price, and the place of its category among `ITEMS`. */
const SERVICES: [string, number, number?][] = [['深层补水护理', 298, 0], ['光子嫩肤', 880, 0], ['眼部抗皱护理', 398, 0], ['肩颈舒缓', 268, 1], ['小气泡清洁', 198, 0], ['胶原提拉', 1280, 0], ['头皮养护', 238], ['背部淋巴排毒', 468, 1]]
const ITEMS = ['面部护理', '身体养护']
const REMARKS = ['', '皮肤偏敏感，避开含酒精的产品。', '喜欢安静，护理时少聊天。', '']
const PACKAGES = ['', '深层补水护理 剩 6 次|肩颈舒缓 剩 2 次', '', '光子嫩肤 剩 3 次']

const stages = STAGES.flatMap(({ sub_list }) => sub_list.map(({ id }) => id))

export function seedCustomers(people: Person[], now: Date): Customers {
  const staffOf = (store: number, job: string) => people.filter(({ mch_store_id, job_title }) => mch_store_id === store && job_title === job).map(({ id }) => id)
  const itemOf = (mch_id: number, at: number) => mch_id * 10 + at + 1
  return {
    customers: NAMES.map((user_name, at) => {
      const store_id = [11, 11, 11, 12, 13][at % 5]
      const record = newRecord()
      return {
        ...record,
        id: 5001 + at,
        mch_id: 1,
        store_id,
        user_name,
        mobile: `1395710${String(4000 + at * 37)}`,
        headimgurl: `images/people/${200 + at}.svg`,
        consumerType: 1 + at % 4,
        consumerState: 1 + at % 7 % 4,
        beautician: staffOf(store_id, '美容师').slice(at % 2, at % 2 + 1),
        consultant: staffOf(store_id, '顾问').slice(0, 1),
        stage: stages[at % 13] ?? 0,
        created: timeText(addDays(now, -at * 23 - 9)),
        creator: people.find(({ mch_store_id }) => mch_store_id === store_id)?.id ?? 0,
        instro: REMARKS[at % 4],
        account_info: PACKAGES[at % 4],
        figures: { ...record.figures, this_year_target: at % 4 ? '' : '20000' },
        years: at % 2 ? { [now.getFullYear() - 1]: { sum: String(3600 + at * 1140), told: 0 } } : {},
      }
    }),
    services: [1, 2].flatMap(mch_id => SERVICES.map(([product_name, price, item], at) => ({
      product_id: mch_id * 100 + at + 1, mch_id, product_name, price, item_id: item === undefined ? undefined : itemOf(mch_id, item),
    }))),
    serviceItems: [1, 2].flatMap(mch_id => ITEMS.map((item_name, at) => ({ item_id: itemOf(mch_id, at), mch_id, item_name }))),
  }
}
