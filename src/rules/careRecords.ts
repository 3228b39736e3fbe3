import type { MediaSet, RecordSection, SentSection, ServiceEntry } from '@contract/careRecords'
import type { ServiceProduct } from '@contract/services'
import { newSet } from './mediaSets'

/** Keeps pictures of services, before and after. */
export const PHOTO_ARCHIVE = 5
/** Types that can remind of the customer. */
export const REMINDING = [1, 2, 4]

/** What the care log is about; the place of each is its type, less one. */
export const RECORD_TYPES = [
  { name: '服务记录', description: '顾客本次到店，我们和顾客的有效沟通是什么、打动客人的方式是什么以及客人护理感受的记录' },
  { name: '回访记录', description: '根据项目的回访周期，对之前服务过的顾客进行周期专业回访或邀约并在此处记录顾客的真实反馈' },
  { name: '销售计划', description: '提前制定销售/消耗/客情的具体内容，怎么执行，需要哪些配合，这样全员协作信息共享' },
  { name: '疗程方案', description: '给与顾客制定周期性的疗程治疗方案的记录' },
  { name: '照片存档', description: '顾客前后对比照上传并记录护理前后的改善和顾客感受，并可以选择是否存档到最美代言人资料库' },
  { name: '客户关怀', description: '对客户提供的关心关怀服务的记录，特别是每一次感动式服务内容或者会员礼赠送的记录' },
]

/** The whole form: every type is offered, and none switched on. */
export function newSections(): RecordSection[] {
  return RECORD_TYPES.map((type, at) => ({
    ...type, id: at + 1, status: false, showItem: true, content: '', img_list: [], product_list: [],
    ...at + 1 === PHOTO_ARCHIVE ? {} : { is_spokesman: false },
  }))
}

export function newEntry({ product_id, product_name }: ServiceProduct): ServiceEntry {
  return { product_id, product_name, status: true, is_spokesman: false, title: '', content: '', before: newSet(), after: newSet() }
}

const sent = (set: MediaSet) => set.file_path.length ? set : {}

/** The sections on offer, as they are saved. */
export function sentSections(sections: RecordSection[]): SentSection[] {
  return sections.filter(({ showItem }) => showItem).map(section => ({
    ...section, type: section.id,
    product_list: section.product_list.map(entry => ({ ...entry, before: sent(entry.before), after: sent(entry.after) })),
  }))
}

/** Whether something was written about a service. */
export const isNoted = ({ content, before, after }: ServiceEntry) => !!(content.trim() || before.file_path.length || after.file_path.length)

/** Whether a form holds anything that would be lost with it. */
export function written(sections: RecordSection[]) {
  return sections.some(({ content, img_list, next_date, product_list }) => content.trim() || img_list.length || next_date || product_list.some(isNoted))
}
