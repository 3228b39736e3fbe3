import type { ActionApi } from '../contract/action'
import type { RestApi } from '../contract/rest'

type Call = keyof (ActionApi & RestApi)
interface Answer { code: number, message: string, data: unknown }

const inData = (code: object) => (message: string) => ({ code: 200, data: { ...code, msg: message } })

/** How some areas say no, also inside an answer that seems to have worked. */
const REFUSALS: { [Name in Call]?: (message: string) => object } = {
  'groupbuy/payfor': inData({ status: 0 }),
  'pthd_groupbuy/payfor': inData({ status: 0 }),
  'groupbuy/createOrder': inData({ code: 500 }),
  'pthd_groupbuy/createOrder': inData({ code: 500 }),
  'message/oneindex': message => ({ data: { message } }),
  'pay/wallet_pay': err => ({ code: 200, status: 0, err }),
  'platform_activities/add_ms_pro': status => ({ status }),
  'platform_activities/add_pt_pro': status => ({ status }),
  'platform_activities/listdetail': message => ({ code: 200, data: { code: 500, message } }),
}

/** What the code of these answers says has nothing to do with what they bring. */
const CODELESS: Call[] = [
  '/api/crm/seckill/seckillList', '/api/mch/bindShopInfo', '/api/mch/brandShop/brandShowData', '/api/mch/brandShop/brandShowDataDetail',
  '/api/mch/employee/getEmployeePracticeStatic', '/api/mch/noLogin/getToken', '/api/mch/spokesman/getSpokesmanLabel',
  '/api/mchOrderStatistics/getEmployeeOrderCollect', '/api/mch/mchStore/crmShareContactsConfirmList', '/api/mch/mchStore/getMchInfo',
  '/api/mch/profitAssessment/singleStoreProfit', '/api/mchEmployee/getBindUrl', '/api/product/commentList', '/api/productActivity/getList',
  '/api/productActivity/getMusicList', 'MchBank/bankList', 'auction/index', 'auction/record', 'auction/rule', 'commcenter/cash_detail', 'commcenter/mygroup', 'commcenter/promote_order',
  'coupon/see_coupon', 'pthd_groupbuy/grouphome', 'pthd_seckill/seckillhome', 'user/bank_list', 'user/wallet_detailed',
]

const hasRows = (value: unknown): boolean => Array.isArray(value) ? value.length > 0 : !!value && typeof value === 'object' && Object.values(value).some(hasRows)

/** Where a page has no rows, some servers send nothing at all: on the first one as long as nothing else is to be said. */
const isOver = (page: unknown, data: unknown) =>
  page !== undefined && !hasRows(data) && (Number(page) > 1 || Object.values(data ?? {}).every(value => !value || typeof value === 'object'))

/** The answer to a call as its area gives it where it keeps to no rule. */
export function inItsOwnWay(call: string, { page }: { page?: unknown }, answer: object): object {
  const { code, message, data } = answer as Answer
  if (code === (call.startsWith('/') ? 0 : 200)) {
    if (CODELESS.includes(call as Call)) return { ...answer, code: 103 }
    return isOver(page, data) ? { ...answer, data: [] } : answer
  }
  const refusal = code === 0 || code === 500 ? REFUSALS[call as Call] : undefined
  return refusal ? { ...answer, message: '', ...refusal(message) } : answer
}
