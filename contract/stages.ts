import type { Id, Nothing } from './envelope'

/** One step of the sales cycle. */
export interface CustomerStage {
  id: Id
  name: string
  /** One line that explains it. */
  description: string
}

export interface StageGroup {
  id: Id
  name: string
  sub_list: CustomerStage[]
}

/** Where a customer stands. */
export interface CurrentStage extends Omit<CustomerStage, 'id'> {
  /** Group of the stage. */
  pid: Id
  stage_id: Id
}

export interface StagesApi {
  '/api/mch/customer/getMchStageList': { fields: Nothing, data: StageGroup[] }
  /** An empty list for a customer without a stage, and for none at all. */
  '/api/mch/customer/getCustomerStage': { fields: { user_id: Id | null }, data: CurrentStage | [] }
  '/api/mch/customer/changeCustomerStage': { fields: { user_id: Id, stage_id: Id }, data: Nothing }
}
