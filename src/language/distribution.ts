/*
 * Words the pages on which somebody earns commission by sharing goods: the centre, the lists of
 * commission, team and orders, withdrawals, ranking and invitation. Many keys do not read as
 * words, so go by the text beside a key to see where it belongs. Lists of states are arrays, in
 * which the place of a text carries its meaning.
 */
import { pack, t } from './pack'

export const distribution_center = pack({
  title: t('分销中心', 'Distribution'),
  referrer: t('推荐人', 'Referred by'),
  myPromotion: t('我的推广', 'My code'),
  wdyj: t('我的佣金', 'My commission'),
  withdrawal: t('提现', 'Withdraw'),
  expect: t('预计佣金', 'Expected'),
  canWithdraw: t('可提现佣金', 'To withdraw'),
  total: t('累计佣金', 'Earned so far'),
  noDistribution: t('您还不是分销员。购买分销商品，或邀请好友购买，即可成为分销员', 'You are no distributor yet. Buy any of the shared goods to become one, or invite a friend who does'),
  upDistribution: t('去看看分销商品', 'See the shared goods'),
  fxsc: t('分销商品', 'Shared goods'),
  myTeam: t('我的团队', 'My team'),
  commissionSubsidiary: t('佣金明细', 'Commission'),
  withdrawalSubsidiary: t('提现明细', 'Withdrawals'),
  yjph: t('佣金排行', 'Ranking'),
  tgdd: t('推广订单', 'Orders'),
  rules: t('代理规则', 'Rules'),
  reviewRecordTips: t('有一笔提现正在审核中', 'A withdrawal is in review'),
})

/**
 * `wff` and `yff` are opposites: commission that is not paid out yet, which English calls
 * expected, and commission that is.
 */
export const distribution_flow = pack({
  title: t('佣金明细', 'Commission'),
  wff: t('未发放', 'Expected'),
  yff: t('已发放', 'Paid out'),
  ddly: t('订单来源', 'From'),
  ddje: t('订单金额', 'Order amount'),
  ddbh: t('订单编号', 'Order number'),
  xdsj: t('下单时间', 'Ordered'),
  noFlow: t('暂无佣金记录', 'No commission yet'),
})

export const distribution_team = pack({
  title: t('我的团队', 'My team'),
  level: t('等级：', 'Level: '),
  noLevel: t('普通会员', 'Shopper'),
  lower: t('下级', 'Members'),
  people: t('人', ''),
  noteam: t('还没有团队成员，快去邀请好友吧', 'Nobody yet. Invite your friends'),
})

export const distribution_order = pack({
  title: t('推广订单', 'Orders'),
  search: t('搜索订单编号、商品或买家', 'Order number, goods or buyer'),
  ddsl: t('订单数量', 'Orders'),
  tdyj: t('团队业绩', 'Turnover'),
  ddbh: t('订单编号', 'Order number'),
  gmsj: t('购买时间', 'Bought'),
  noFlow: t('暂无推广订单', 'No orders yet'),
})

/**
 * `header` starts with a text for all withdrawals and `statusStr` does not, so the same state
 * stands one place later in `header`: approved is `statusStr[1]` but `header[2]`. One index cannot
 * serve both, and a new state has to be added to each in the same order.
 */
export const distribution_tocashFlow = pack({
  title: t('提现明细', 'Withdrawals'),
  accumulative: t('累计提现', 'Withdrawn'),
  yuan: t('元', 'yuan'),
  header: [t('全部', 'All'), t('待审核', 'In review'), t('审核通过', 'Approved'), t('审核失败', 'Refused')],
  statusStr: [t('审核中', 'In review'), t('审核成功', 'Approved'), t('审核失败', 'Refused')],
  withdrawal: t('佣金提现', 'Withdrawal'),
  noFlow: t('暂无提现记录', 'No withdrawals yet'),
})

/**
 * Three outcomes share this pack: `failText` with `failReason`, `successText` with `successText1`,
 * and `auditText` with `auditing` while the request is still in review. The last pair promises
 * money only after approval, so it must not stand in for success.
 */
export const distribution_result = pack({
  title: t('提现', 'Withdrawal'),
  failText: t('提现失败', 'Refused'),
  failReason: t('失败原因', 'Reason'),
  successText: t('提现成功', 'Paid out'),
  successText1: t('佣金已转入您的银行卡', 'The money is on its way to your card'),
  auditText: t('提现申请已提交', 'Withdrawal asked for'),
  auditing: t('正在审核，审核通过后到账', 'The money arrives after a review'),
  cashCard: t('到账银行卡', 'Card'),
  amount: t('提现金额', 'Amount'),
  tail: t('尾号', 'ending in'),
  complete: t('完成', 'Done'),
})

export const distribution_rule = pack({ title: t('代理规则', 'Rules') })

export const distribution_share = pack({ title: t('扫码分享', 'My code'), save: t('保存', 'Save') })

export const fxProduct = pack({
  title: t('分销商品', 'Shared goods'),
  all: t('全部', 'All'),
  search_placeholder: t('搜索分销商品', 'Search shared goods'),
  share_make: t('分享赚', 'Share & earn'),
  volume: t('销量', 'Sales'),
  price: t('价格', 'Price'),
  not: t('暂无商品', 'No goods yet'),
})

export const fxPackageProduct = pack({
  title: t('礼包商品', 'Gift packages'),
  search_placeholder: t('搜索礼包商品', 'Search gift packages'),
  all: t('全部', 'All'),
})

export const fxRanking = pack({
  title: t('分销排行', 'Ranking'),
  own: t('我的排名', 'My place'),
  none: t('还没有分销员上榜', 'Nobody yet'),
})

/**
 * `earns` breaks off before the amount in both languages, so the highest commission has to follow
 * it directly.
 */
export const invite = pack({
  title: t('邀请有奖', 'Invite & earn'),
  earns: t('邀请好友来商城，好友每买一件分销商品，您最高可得佣金', 'Invite your friends. Every piece of shared goods that they buy earns you up to'),
  now: t('立即邀请', 'Invite'),
  poster: t('邀请海报', 'Poster'),
  invited: t('已邀请', 'Invited'),
  people: t('人', ''),
  earned: t('带来佣金', 'Commission'),
  link: t('送你一个好去处：栖禾生活', 'Come and see the mall'),
  none: t('还没有好友加入，快去邀请吧', 'Nobody has come yet. Invite your friends'),
})
