import type { Person } from './people'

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
  beautician: number[]
  consultant: number[]
}

/** A service that a merchant's stores offer. */
export interface Service {
  product_id: number
  mch_id: number
  product_name: string
  price: number
}

export interface Customers {
  customers: Customer[]
  services: Service[]
}

const NAMES = ['方雨晴', '赵一诺', '钱多多', '孙若溪', '李思远', '吴静姝', '郑书瑶', '王若兰', '冯念念', '陈嘉禾', '卫采薇', '蒋小满', '韩晓彤', '杨柳青', '朱砂', '秦月明', '尤知夏', '许愿', '何清欢', '吕安然']
const SERVICES: [string, number][] = [['深层补水护理', 298], ['光子嫩肤', 880], ['眼部抗皱护理', 398], ['肩颈舒缓', 268], ['小气泡清洁', 198], ['胶原提拉', 1280], ['头皮养护', 238], ['背部淋巴排毒', 468]]

export function seedCustomers(people: Person[]): Customers {
  const staffOf = (store: number, rule: string) => people.filter(({ mch_store_id, rule: own }) => mch_store_id === store && own === rule).map(({ id }) => id)
  return {
    customers: NAMES.map((user_name, at) => {
      const store_id = [11, 11, 11, 12, 13][at % 5]
      return {
        id: 5001 + at,
        mch_id: 1,
        store_id,
        user_name,
        mobile: `1395710${String(4000 + at * 37)}`,
        headimgurl: `images/people/${200 + at}.svg`,
        consumerType: 1 + at % 4,
        beautician: staffOf(store_id, '美容师').slice(at % 2, at % 2 + 1),
        consultant: staffOf(store_id, '顾问').slice(0, 1),
      }
    }),
    services: [1, 2].flatMap(mch_id => SERVICES.map(([product_name, price], at) => ({ product_id: mch_id * 100 + at + 1, mch_id, product_name, price }))),
  }
}
