/*
 * Checks who may do what, by sending the same call as an employee, a manager, another merchant's
 * boss and nobody, and comparing the messages. An empty message means the server did it. All tests
 * share one server, so a change made by one call is still there for the next, and the order of
 * rows and tests matters.
 */
import { expect, it } from 'vitest'
import { serve } from '../calls'
import { profileOf } from '../rules/staffAccounts'
import { Session } from '../session'
import { readSettings } from '../settings'

const { world, person, tokenOf, ask } = serve()

/** Empty where the server does what it was asked. */
const said = async (token: string, call: string, fields: object) => (await ask(token, call, fields)).message

const [boss, colleague] = [person('林知夏'), person('苏禾')]
/**
 * A complete profile as the boss would load it, so that a refusal comes from the missing right and
 * not from an incomplete form.
 */
const form = { ...profileOf(new Session(world, readSettings(), '', tokenOf('林知夏')), colleague), id: colleague.id }
const FUNDS = '没有查看资金的权限'
const GOODS = '没有管理商品的权限'
const RULES = '只有老板可以修改积分规则'
const RIGHTS = '只有老板可以修改权限'
const LABELS = '没有管理素材标签的权限'
const OWN = '只能修改自己的资料'
const STRANGER = '员工不存在'

// The three texts after the fields are the answers for employee, manager and other boss. That boss
// mostly has the right but not the object, hence the messages about records or staff that do not
// exist.
it.each<[call: string, fields: object, employee: string, manager: string, otherBoss: string]>([
  ['mch/my_wallet', {}, FUNDS, FUNDS, ''],
  ['mch/withdrawal_terms', {}, FUNDS, FUNDS, ''],
  ['mch/withdrawal_code', {}, FUNDS, FUNDS, ''],
  ['mch/withdraw', { money: '100', bank_id: '1', keyCode: '123456', attempt: 'a' }, FUNDS, FUNDS, '余额不足'],
  ['mch/withdrawals', { page: '1', status: '-1' }, FUNDS, FUNDS, ''],
  ['mch/withdrawal', { id: '1' }, FUNDS, FUNDS, '提现记录不存在'],
  ['mch/del_withdrawal', { id: '2' }, FUNDS, FUNDS, '提现记录不存在'],
  ['mch/my_merchandise', { type: 1 }, GOODS, '', ''],
  ['mch/del_my_merchandise', { p_id: 1 }, GOODS, '商品正在销售，下架后才能删除', '商品不存在或已删除'],
  ['mch/save_merchandise', { attempt: 'a', product: '{}' }, GOODS, '老板未给你分配使用授权！', '请填写商品名称'],
  ['mch/funds_records', { page: '1', type: '1' }, FUNDS, FUNDS, ''],
  ['MchBank/addBank', { user_name: '某某', bank_number: '62258801', bank_name: '招商银行', branch: '文三路支行' }, FUNDS, FUNDS, ''],
  ['/api/mch/user/getUserScoreLogList', { user_id: 9999 }, STRANGER, STRANGER, STRANGER],
  ['/api/mch/userScore/getUserScoreLogInfo', { log_id: world.scoreLog.find(({ user_id }) => user_id === boss.id)!.id }, '', '', STRANGER],
  ['/api/mch/user/addUserScoreLog', { score: 10, user_id: boss.id, change_type: 2 }, '只有老板和店长可以编辑元气值', '没有修改该员工元气值的权限', STRANGER],
  ['/api/mch/user/editScoreRuleData', { data: [{ list: [{ id: 1, score: 1000 }] }] }, RULES, RULES, ''],
  ['/api/mch/user/delMchScoreRule', { id: 1 }, RULES, RULES, '只能删除自己添加的规则'],
  ['/api/mch/user/editMchPassMark', { pass_mark: 1 }, RULES, RULES, ''],
  ['/api/mch/user/addMchScoreRule', { group: '客户服务', name: '好评', score: 5 }, RULES, RULES, ''],
  ['/api/mchEmployee/editDetail', { id: boss.id }, OWN, '没有修改该员工的权限', STRANGER],
  ['/api/mchEmployee/changeEmployeeInfo', { form: { ...form, id: boss.id } }, OWN, '没有修改该员工的权限', STRANGER],
  ['/api/mchEmployee/removeEmployee', { id: boss.id }, OWN, '没有修改该员工的权限', STRANGER],
  ['/api/mchMember/employeeAuthoritySave', { form }, RIGHTS, RIGHTS, STRANGER],
  ['/api/mch/home/loginAgain', { user_id: [colleague.id] }, RIGHTS, RIGHTS, STRANGER],
  ['/api/mch/media/saveMchMediaLabelInfo', { name: '晨会', icon_id: 3 }, LABELS, LABELS, ''],
  ['/api/mch/media/delMchMediaLabelInfo', { label_id: world.labels[0].id }, LABELS, LABELS, '标签不存在'],
  ['mch/cancellation_shop', {}, '没有管理门店的权限', '店铺还有未完成的订单，不能关闭', '店铺还有未完成的订单，不能关闭'],
])('%s tells an employee, a manager and another merchant\'s boss what is theirs', async (call, fields, ...expected) => {
  const answers = []
  // The calls run one after another because they change the same world. The last, with an empty
  // token, has to be turned away in every row.
  for (const name of ['陈小满', '周予安', '沈南枝']) answers.push(await said(tokenOf(name), call, fields))
  expect([...answers, await said('', call, fields)]).toEqual([...expected, '请先登录'])
})

it('a manager gives points to those below, not to herself; a merchant\'s rules are its own', async () => {
  // No points are refused to a colleague below the manager, while her own id is, although the call
  // is the same.
  const give = (name: string) => said(tokenOf('周予安'), '/api/mch/user/addUserScoreLog', { score: 10, user_id: person(name).id, change_type: 1 })
  expect([await give('苏禾'), await give('周予安')]).toEqual(['', '不能修改自己的元气值'])

  const rules = async (name: string) => (await ask(tokenOf(name), '/api/mch/userScore/getMchScoreRule', {}) as { data: { score: number }[] }).data[0].score
  await said(tokenOf('沈南枝'), '/api/mch/user/editScoreRuleData', { data: [{ list: [{ id: 1, score: 999 }] }] })
  // The other merchant's first rule is now 999 while this one's is still 15, so editing does not
  // reach across merchants.
  expect([await rules('林知夏'), await rules('沈南枝')]).toEqual([15, 999])
})

it('whoever has the right to the customer settings changes what they lead to', async () => {
  const settings = async () => [
    await said(tokenOf('唐糖'), '/api/mch/media/saveMchMediaLabelInfo', { name: '新品', icon_id: 2 }),
    await said(tokenOf('唐糖'), '/api/mch/mchStore/addServiceProductItem', { name: '头皮养护', product_ids: [] }),
  ]
  expect(await settings()).toEqual([LABELS, '您没有编辑权限'])
  // The right is granted in the world without a new login, so the same token has to gain access at
  // once.
  person('唐糖').rights = ['storeInformation']
  expect(await settings()).toEqual(['', ''])
})
