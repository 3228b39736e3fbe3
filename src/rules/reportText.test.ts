/*
 * Checks the text of a report, down to its blanks and line ends.
 */
import { expect, it } from 'vitest'
import { reportText } from './reportText'

const service = (product_name: string) => ({ product_name, status: 0 })
const item = (field_name: string, value: string) => ({ field_name, value, default_value: '' })

// A customer without services and a field without a value both keep the blank after their name.
// Sale plans do not appear, and without groups the text still ends in a line break.
it.each([
  ['a plan', {
    mch_store_name: '静安店',
    appoint_info: [{ consumerName: '方雨晴', product_arr: [service('补水'), service('光子嫩肤')], sale_plan: '套餐' }, { consumerName: '散客', product_arr: [], sale_plan: '' }],
    details_info: [{ group: '客户', sublist: [item('客流人次', '2'), item('本月客流', '42')] }, { group: '总结', sublist: [item('今日收获', '')] }],
  }, '所在门店:\n静安店\n今日预约:\n1.方雨晴 补水+光子嫩肤\n2.散客 \n\n今日工作内容:\n1.客户\n客流人次 2\n本月客流 42\n2.总结\n今日收获 \n'],
  ['a report without appointments', { mch_store_name: '', appoint_info: [], details_info: [] }, '所在门店:\n\n今日预约:\n\n今日工作内容:\n'],
])('%s as text', (_, report, text) => expect(reportText(report)).toBe(text))
