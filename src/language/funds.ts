/*
 * Words everything around money that is held in a wallet: balance, topping up, withdrawing, bank
 * cards, the records of all this, and collecting a payment by code. Shop money, commission and the
 * personal wallet have packs of their own, although their texts overlap, so a change of wording in
 * one leaves the others as they were. Several texts are fragments to be joined with an amount or
 * with digits of a card.
 */
import { pack, t } from './pack'

export const storeMyCha = pack({
  title: t('资金管理', 'Money'),
  money: t('账户余额（元）', 'Balance'),
  tixian: t('提现', 'Withdraw'),
  minxi: t('账户明细', 'Details'),
  instructions: t('说明', 'About this wallet'),
})

/**
 * `countdown` changes sides with the language: the Chinese reads after the time that is left, the
 * English before it. `unknown` and `notArrived` must not be swapped. The first leaves the outcome
 * open and sends the person to the entries; the second says that the balance is unchanged and
 * invites another try, so it is right only once that has been established. `held` names money that
 * is there but cannot be withdrawn yet, which is different from `tooMuch`.
 */
export const putForward = pack({
  title: t('提现', 'Withdraw'),
  withdrawal: t('提现金额', 'Amount'),
  placeholder: t('可提现 ¥', 'Up to ¥'),
  allBtn: t('全部提现', 'All of it'),
  minWithdrawal: t('最低提现', 'At least '),
  poundage: t('手续费', 'fee '),
  held: t('售后处理中，暂不能提现 ¥', 'Kept until returns are settled: ¥'),
  verification: t('验证码', 'Code'),
  verification_placeholder: t('请输入短信验证码', 'Code from the message'),
  getCode: t('获取验证码', 'Send a code'),
  countdown: t('后重新获取', 'Again in'),
  bottomBtn: t('确认提现', 'Withdraw'),
  noMoney: t('请输入提现金额', 'Enter an amount'),
  tooLittle: t('不能低于最低提现金额', 'This is below the smallest amount'),
  tooMuch: t('超出可提现余额', 'This is more than you have'),
  noCard: t('请先选择银行卡', 'Choose a card first'),
  unknown: t('还不知道刚才的提现是否成功，请先查看账户明细，再决定是否重试', 'It is not known whether this withdrawal went through. Please look at the entries before you try again'),
  notArrived: t('刚才的提现没有提交成功，余额没有变化，可以再试一次', 'The withdrawal did not arrive: the balance is the same. You can try again'),
  cardholder: t('持卡人', 'Holder'),
  cardholder_placeholder: t('请输入持卡人姓名', 'Name on the card'),
  number: t('卡号', 'Card number'),
  number_placeholder: t('请输入银行卡号', 'Number of the card'),
  bank: t('银行', 'Bank'),
  bank_placeholder: t('请输入开户银行', 'Name of the bank'),
  branch: t('支行', 'Branch'),
  branch_placeholder: t('请输入开户支行', 'Name of the branch'),
})

/**
 * `tooMuch` is about the limit for one withdrawal, the one `maximum` announces; in `putForward`
 * the same key means more than the balance allows.
 */
export const distribution_form = pack({
  title: t('佣金提现', 'Withdraw commission'),
  maximum: t('一次最多', 'at most '),
  tooMuch: t('超出一次最高提现金额', 'This is more than leaves at once'),
  bankcard: t('银行卡', 'Bank card'),
  qcybr: t('请添加银行卡', 'Add a card'),
  tel: t('手机号', 'Phone'),
  telPlaceholder: t('未绑定手机号', 'No number yet'),
  xzdz: t('选择银行卡', 'Choose a card'),
  syxk: t('使用新卡提现', 'Use another card'),
  tail: t('尾号', 'ending in '),
  confirm: t('确定', 'OK'),
})

/**
 * `title` and `qrtj` belong to a new card, `edit` and `qrbj` to one that is changed. `keeps` tells
 * that an empty field leaves the number as it is, and runs into its last digits: 1234 gives "Empty
 * keeps ••1234".
 */
export const bankCardAdd = pack({
  title: t('添加银行卡', 'New bank card'),
  qtxyhxx: t('请填写银行卡信息', 'Details of the card'),
  swmr: t('设为默认', 'Make it the default'),
  standard: t('默认银行卡', 'Default card'),
  qrtj: t('确认添加', 'Add'),
  edit: t('编辑银行卡', 'Edit the card'),
  qrbj: t('确认编辑', 'Save'),
  keeps: t('不修改请留空，尾号', 'Empty keeps ••'),
  incomplete: t('请填写完整的银行卡信息', 'Fill in every field'),
  wrongNumber: t('银行卡号不正确', 'This is no card number'),
  added: t('银行卡已保存', 'The card is saved'),
})

export const bankCard = pack({
  title: t('银行卡管理', 'Bank cards'),
  tjyhk: t('添加银行卡', 'Add a card'),
  standard: t('默认', 'Default'),
  edit: t('编辑', 'Edit'),
  remove: t('删除银行卡', 'Remove the card'),
  askRemove: t('确定删除这张银行卡吗？', 'Remove this card?'),
  removed: t('银行卡已删除', 'The card is removed'),
})

export const myWallet = pack({
  title: t('我的钱包', 'My wallet'),
  money: t('账户余额', 'Balance'),
  recharge: t('充值', 'Top up'),
  withdrawal: t('提现', 'Withdraw'),
  cards: t('银行卡', 'Cards'),
  walletDetails: t('钱包明细', 'Entries'),
  qxtj: t('提现前请先绑定手机号，现在去绑定吗？', 'Withdrawing needs a phone number. Bind one now?'),
  haswithdrawal: t('有一笔提现正在审核中', 'A withdrawal is in review'),
  noList: t('暂无记录', 'Nothing yet'),
})

export const recharge = pack({
  title: t('充值', 'Top up'),
  prompt: t('充值金额可以在商城付款，也可以提现', 'Pay with it in the mall, or withdraw it'),
  money: t('充值金额', 'Amount'),
  btn: t('立即充值', 'Top up'),
  tooLittle: t('请输入充值金额', 'Enter an amount'),
  unpaid: t('支付未完成，请重试', 'The payment did not go through, please try again'),
})

/**
 * `inReview`, `done` and `faidDisc` repeat the last three texts of `tabList1`, so a tab and the
 * state shown on an entry agree only while both are changed together.
 */
export const myFinance = pack({
  title: t('账户明细', 'Account details'),
  tabList: [t('收支明细', 'Entries'), t('充值', 'Top-ups'), t('提现明细', 'Withdrawals')],
  tabList1: [t('全部', 'All'), t('审核中', 'In review'), t('已完成', 'Done'), t('未通过', 'Refused')],
  inReview: t('审核中', 'In review'),
  done: t('已完成', 'Done'),
  faidDisc: t('未通过', 'Refused'),
  noList: t('暂无记录', 'Nothing yet'),
  balance: t('余额', 'Balance'),
  integral: t('积分余额', 'Points'),
  today: t('今天', 'Today'),
})

export const storeTransactionRecords = pack({
  title: t('交易记录', 'Records'),
  tabList: [t('余额记录', 'Money'), t('积分记录', 'Points')],
})

/**
 * `Tips` goes by state: in review, paid out, refused. `tabList1` in `myFinance` puts a text for
 * all in front of the same states, so paid out is `Tips[1]` there and `tabList1[2]` here would be
 * one too far. `refuse` gives the reason for the last state.
 */
export const tixian = pack({
  title: t('提现详情', 'Withdrawal'),
  Tips: [t('审核中，请耐心等待', 'In review'), t('已到账', 'Paid out'), t('审核未通过', 'Refused')],
  money: t('提现金额', 'Amount'),
  s_charge: t('手续费', 'Fee'),
  Bank_card: t('到账银行卡', 'Card'),
  add_date: t('申请时间', 'Asked for'),
  refuse: t('未通过原因', 'Reason'),
  examine_date: t('审核时间', 'Reviewed'),
  Reapply: t('重新申请', 'Ask again'),
  deletes: t('删除', 'Delete'),
  confirmDelete: t('确定删除这条提现记录吗？', 'Delete this withdrawal?'),
})

/**
 * One result page for two events: `title`, `text_p` and `card` tell of a top-up, `title1`,
 * `title_p1`, `text_p1` and `card1` of a withdrawal. The latter is only asked for at this point,
 * which is why `Tips` speaks of a review.
 */
export const rechargeSucess = pack({
  title: t('充值成功', 'Topped up'),
  text_p: t('充值金额', 'Amount'),
  card: t('支付方式', 'Paid with'),
  card1: t('到账银行卡', 'Card'),
  back_wx: t('微信支付', 'WeChat Pay'),
  back_ali: t('支付宝', 'Alipay'),
  title1: t('提现', 'Withdrawal'),
  title_p1: t('提现申请已提交', 'Withdrawal asked for'),
  text_p1: t('提现金额', 'Amount'),
  Tips: t('平台审核后到账，请留意账户明细', 'The money arrives after a review'),
  tail: t('尾号', ' ending in '),
  Back_home: t('返回首页', 'Home'),
  Back_wallet: t('返回钱包', 'To the wallet'),
})

/** Money that somebody pays on the spot. */
export const cashier = pack({
  title: t('收款码', 'Collect'),
  code: t('二维码收款', 'Collect by code'),
  set: t('设置金额', 'Set the amount'),
  scan: t('扫二维码向我付钱', 'Scan this code to pay me'),
  over: t('收款码已失效？', 'Does it no longer work? '),
  refresh: t('请刷新', 'Refresh it'),
  records: t('收款记录', 'Collected'),
  amount: t('收款金额', 'Amount'),
  amountPlaceholder: t('输入收款金额', 'How much?'),
  remark: t('添加备注', 'Add a note'),
  confirm: t('确认', 'OK'),
  none: t('还没有收款', 'Nothing was collected yet'),
})
