import { provinces } from './areas'

/** What sending goods to some provinces costs. */
export interface FreightRule {
  freight: number
  /** Their ids. */
  provinces: string[]
}

export interface FreightTemplate {
  id: number
  mch_id: number
  name: string
  /** 1 for one of a merchant's templates. */
  is_default: number
  /** No province stands in two of them. */
  rules: FreightRule[]
  /** The default template that a new one has taken the place of. */
  former?: number
  /** That saved it last. */
  attempt?: string
}

export interface Freight {
  freightTemplates: FreightTemplate[]
}

const REMOTE = ['内蒙古自治区', '西藏自治区', '青海省', '宁夏回族自治区', '新疆维吾尔自治区']
const ABROAD = ['香港特别行政区', '澳门特别行政区', '台湾省']
const NEARBY = ['上海市', '江苏省', '浙江省']

const idsOf = (wanted: (name: string) => boolean) => provinces.filter(({ G_CName }) => wanted(G_CName)).map(({ GroupID }) => GroupID)

/** The goods of a merchant's seed carry the template with its number. */
export function seedFreight(): Freight {
  return {
    freightTemplates: [
      {
        id: 1, mch_id: 1, name: '标准运费', is_default: 1, rules: [
          { freight: 8, provinces: idsOf(name => ![...REMOTE, ...ABROAD].includes(name)) },
          { freight: 18, provinces: idsOf(name => REMOTE.includes(name)) },
        ],
      },
      { id: 2, mch_id: 2, name: '全国包邮', is_default: 1, rules: [{ freight: 0, provinces: idsOf(name => !ABROAD.includes(name)) }] },
      { id: 3, mch_id: 1, name: '江浙沪包邮', is_default: 0, rules: [{ freight: 0, provinces: idsOf(name => NEARBY.includes(name)) }] },
    ],
  }
}
