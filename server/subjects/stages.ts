/*
 * Lists the follow-up stages and reads or sets the stage of one customer, with customerOf in front
 * of each access.
 */
import type { StagesApi } from '../../contract/stages'
import { num, refuse, type Answers } from '../answers'
import { customerOf } from '../rules/customers'
import { stageOf, STAGES } from '../world/customers'

export const stages: Answers<StagesApi> = {
  '/api/mch/customer/getMchStageList': () => STAGES,

  '/api/mch/customer/getCustomerStage': ({ user_id }, session) => {
    // Without a customer, or with a stage that is not found, the answer is an empty array instead
    // of an object.
    const stage = num(user_id) ? stageOf(customerOf(session, user_id).stage) : undefined
    return stage ? { pid: stage.pid, stage_id: stage.id, name: stage.name, description: stage.description } : []
  },

  '/api/mch/customer/changeCustomerStage': ({ user_id, stage_id }, session) => {
    // An unknown stage is refused before the assignment, so the old one stays.
    customerOf(session, user_id).stage = stageOf(num(stage_id))?.id ?? refuse('请选择跟进阶段')
    return {}
  },
}
