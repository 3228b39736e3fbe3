/*
 * Turns a report into lines of text: the store, the numbered appointments, then the numbered
 * groups with their fields.
 */
import type { WorkReport } from '../../contract/reports'

type Told = Pick<WorkReport, 'mch_store_name' | 'appoint_info' | 'details_info'>

/** A report as plain text, to be pasted into a chat. */
export function reportText({ mch_store_name, appoint_info, details_info }: Told) {
  const booked = appoint_info.map(({ consumerName, product_arr }, at) => `${at + 1}.${consumerName} ${product_arr.map(({ product_name }) => product_name).join('+')}`)
  const groups = details_info.flatMap(({ group, sublist }, at) => [`${at + 1}.${group}`, sublist.map(({ field_name, value }) => `${field_name} ${value}`).join('\n')])
  // The last empty entry ends the text with a line break, even when there are no groups.
  return ['所在门店:', mch_store_name, '今日预约:', ...booked, '', '今日工作内容:', ...groups, ''].join('\n')
}
