import type { Change, Code, Codeless, Id, Nothing } from './envelope'
import type { Terms, Withdraw } from './funds'

/** How a distributor stands. */
export interface DistributorSummary {
  headimgurl: string
  user_name: string
  levelname: string
  /** The referrer; empty for who came alone. */
  pidname: string
  /** Commission that is expected, all that was earned so far, and what can be withdrawn. */
  comm1: string
  comm2: string
  comm3: string
  is_distribution: Code
  /** Above 0: a withdrawal is in review. */
  tixian_id: Id
  /** The rules, as HTML. */
  content: string
}

/** What an order earned. */
export interface CommissionEntry {
  money: string
  /** 0: not paid out yet. */
  status: Code
  from_user: string
  /** What was paid for its goods and has not gone back. */
  z_price: string
  sNo: string
  add_date: string
}

export interface TeamMember {
  user_id: Id
  headimgurl: string
  user_name: string
  levelname: string
  /** How many came by this member. */
  soncount: number
}

export interface PromotionOrder {
  user_name: string
  grade: string
  img: string
  p_name: string
  num: number
  size: string
  /** What was paid for its goods and has not gone back: these make the performance. */
  z_price: string
  sNo: string
  add_time: string
}

export interface CommissionWithdrawal {
  id: Id
  money: string
  add_date: string
  /** 0 in review, 1 approved, 2 refused. */
  status: Code
}

/** Goods that earn whoever shares them. */
export interface DistributionGoods {
  id: Id
  p_id: Id
  imgurl: string
  product_title: string
  price: string
  fx_price: string
}

export interface RankedDistributor { user_id: Id, place: number, headimgurl: string, user_name: string, levelname: string, money: string }

/** Somebody who came by an invitation, and what that has earned. */
export interface InvitedPerson { user_id: Id, headimgurl: string, user_name: string, add_date: string, money: string }

export interface CommissionActions {
  'commcenter/index': { fields: Nothing, data: DistributorSummary }
  /** Pages from 0. */
  'commcenter/comm_list': { fields: { page: number }, data: { list: CommissionEntry[] } }
  /** Who came by the person, in pages from 0, or by the member `uid` of that team. */
  'commcenter/mygroup': Codeless<{ fields: { page?: number, uid?: Id }, data: { list: TeamMember[] } }>
  /** `total` counts the orders, `allamount` is what they come to. */
  'commcenter/promote_order': Codeless<{ fields: { page: number, search: string }, data: { list: PromotionOrder[], total?: number, allamount?: string } }>
  /** `status` is the tab: 0 all, 1 in review, 2 approved, 3 refused. */
  'commcenter/cash_list': { fields: { page: number, status: number }, data: { list: CommissionWithdrawal[], total?: string } }
  'commcenter/cash_detail': Codeless<{ fields: { id: Id }, data: { res: { status: Code, money: string, bank_name: string, last: string, refuse: string } } }>
  'commcenter/withdrawal_terms': Terms
  'commcenter/withdrawal_code': { fields: Nothing, data: Nothing }
  'commcenter/withdraw': Withdraw
  'commcenter/goods': {
    fields: { page: number, search: string, class_id: Id, searchType: 'volume' | 'price', sorting: 'asc' | 'desc' }
    data: { list: DistributionGoods[], class_list?: { id: Id, name: string }[] }
  }
  /** Goods that make whoever buys them a distributor of a level; 0 for all levels. */
  'commcenter/packages': { fields: { page: number, search: string, level: Id }, data: { list: DistributionGoods[], header?: { id: Id, levelname: string }[] } }
  'commcenter/ranking': { fields: { page: number }, data: { list: RankedDistributor[], own?: RankedDistributor } }
  /** `fx_price` is the most that goods earn, `money` what the invitations have earned. */
  'commcenter/invitation': { fields: { page: number }, data: { href: string, fx_price: string, money: string, total: number, list: InvitedPerson[] } }
  'commcenter/poster': { fields: Nothing, data: { imgUrl: string } }
  /** Binds whoever follows a shared link to who shared it, once. */
  'user/bindPID': Change<{ fields: { isfx: string, fatherId: string }, data: Nothing }>
}
