import type { NewGuideItem } from '../../contract/guides'
import type { Course } from './college'
import type { Service } from './customers'
import { seedMaterials, type Material } from './materials'

/** A folder or a guide of the platform's directory. Its id is never that of a service. */
export interface GuideTemplate {
  id: number
  /** The folder that it lies in; 0 at the top. */
  parent: number
  group: string
  name: string
  /** Tasks whose key begins like this are done as it says. */
  task_key?: string
}

/** An entry of a service's or a template's guide. */
export interface GuideEntry extends Omit<NewGuideItem, 'link_id'> {
  id: number
  /** 0: the platform's, which every merchant sees. */
  mch_id: number
  /** The service or the template that it stands in. */
  guide: number
  url: string
  link_id: number
}

/** What a merchant has made of an entry of the platform, for itself alone. */
export interface GuideChange {
  item_id: number
  mch_id: number
  name?: string
  content?: string
  link_id?: number
  hidden?: boolean
}

/** A text that is written on a computer: a new one, or that of an entry. */
export interface Writing {
  mch_id: number
  content: string
  item_id?: number
}

export interface Guides {
  guideTemplates: GuideTemplate[]
  guideEntries: GuideEntry[]
  guideChanges: GuideChange[]
  materials: Material[]
  /** By the key that opens them. */
  writings: Map<string, Writing>
}

export const GUIDE_GROUPS: Record<string, string> = {
  到店服务: '从预约到送客，每一步怎么做、怎么说',
  客户经营: '回访、唤醒与关怀，让客户记得回来',
  日常工作: '每天要做好的小事',
}

const FIRST_TEMPLATE = 40_001
const TEMPLATES: [group: string, name: string, task_key?: string, folder?: string][] = [
  ['到店服务', '预约前准备', 'appointment'],
  ['到店服务', '接待流程'],
  ['到店服务', '迎宾与咨询', undefined, '接待流程'],
  ['到店服务', '送客与下次预约', undefined, '接待流程'],
  ['客户经营', '到店后回访', 'return_visit'],
  ['客户经营', '唤醒沉睡客户', 'summary_wake'],
  ['客户经营', '关怀客户'],
  ['客户经营', '生日关怀', 'special_birthday', '关怀客户'],
  ['客户经营', '节日关怀', 'summary_special', '关怀客户'],
  ['日常工作', '工作汇报', 'report'],
]

const scriptsOf = (name: string) => [
  { type: 2, name: `介绍${name}`, content: `您好，今天为您安排的是${name}，全程大约一小时，有任何不舒服随时告诉我。` },
  { type: 2, name: '护理结束时', content: '您看一下现在的状态，和来的时候比已经放松很多了。回去以后多喝水，今晚先不要用去角质产品。' },
  { type: 3, name: `${name}第3天回访`, content: `您好，做完${name}已经三天了，感觉怎么样？`, at_day: 3 },
]
const STANDARD = '<ol><li>提前十分钟备好用品，调好室温与灯光。</li><li>核对客户信息，询问近期状态与禁忌。</li><li>按步骤操作，每一步先说明再动手。</li><li>结束后整理床位，提醒居家护理。</li></ol>'

export function seedGuides(services: Service[], courses: Course[]): Guides {
  const guideTemplates = TEMPLATES.map(([group, name, task_key, folder], at) => ({
    id: FIRST_TEMPLATE + at, group, name, task_key, parent: folder ? FIRST_TEMPLATE + TEMPLATES.findIndex(([, own]) => own === folder) : 0,
  }))
  const materials = seedMaterials()

  const guideEntries: GuideEntry[] = []
  const add = (mch_id: number, guide: number, entry: Partial<GuideEntry>) =>
    guideEntries.push({ id: 50_001 + guideEntries.length, mch_id, guide, type: 1, name: '', content: '', at_day: '', url: '', link_id: 0, ...entry })

  const leaves = guideTemplates.filter(({ id }) => !guideTemplates.some(({ parent }) => parent === id))
  for (const { id, name } of leaves) {
    add(0, id, { name: `${name}标准`, content: STANDARD })
    for (const script of scriptsOf(name)) add(0, id, script)
  }
  // the last services have no guide yet
  for (const [at, { product_id, product_name }] of services.filter(({ mch_id }) => mch_id === 1).slice(0, 6).entries()) {
    add(1, product_id, { name: `${product_name}服务标准`, content: STANDARD })
    for (const script of scriptsOf(product_name)) add(1, product_id, script)
    add(1, product_id, { type: 4, link_id: materials[at % materials.length].id })
    add(1, product_id, { type: 6, link_id: courses[at % courses.length].id })
  }
  return { guideTemplates, guideEntries, guideChanges: [], materials, writings: new Map() }
}
