/*
 * Builds the profile of the logged-in person from the person's record, the merchant, the branches
 * and the reward rules. The one handler hands its session to staffUser, which other code may call
 * too.
 */
import type { StaffApi, StaffUser } from '../../contract/staff'
import type { Answers } from '../answers'
import { levelOf, monthScore, passMarkOf } from '../rules/rewards'
import type { Session } from '../session'

/** Employees and bosses have a badge each, everybody else the third. */
const LEADING = 3

/**
 * Password and wechat leave here as 1 or 0, not as their stored values. rule_type is capped at
 * LEADING: role 2 stays 2, role 5 becomes 3. A store id that matches no branch gives an empty
 * store name.
 */
export function staffUser(session: Session): StaffUser {
  const { person, merchant, world } = session
  const { id, is_boss, nickname, mobile, mch_store_id, total_score } = person
  return {
    id, is_boss, nickname, mobile, mch_store_id, total_score,
    month_score: monthScore(world, person),
    level: levelOf(total_score),
    headimgurl: session.picture(person.headimgurl),
    mch_info: {
      name: merchant.name,
      mch_store_name: world.branches.find(branch => branch.id === mch_store_id)?.name ?? '',
    },
    rule_type: Math.min(person.role, LEADING),
    pass_mark: passMarkOf(session),
    is_exist_password: person.password ? 1 : 0,
    is_bind_wx: person.wechat ? 1 : 0,
    wx_nickname: person.wechat ? nickname : '',
    import_url: session.picture('pages/import.html'),
    special_competencies: person.rights.map(special_function => ({ special_function })),
  }
}

export const staff: Answers<StaffApi> = {
  '/api/mch/home/getUserInfo': (_, session) => staffUser(session),
}
