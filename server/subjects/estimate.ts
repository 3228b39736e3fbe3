/*
 * Answers two store assessment calls: one refuses anybody whose is_boss is not 1, the other
 * returns world.estimate unchanged.
 */
import type { EstimateApi } from '../../contract/estimate'
import { refuse, type Answers } from '../answers'

export const estimate: Answers<EstimateApi> = {
  '/api/mch/profitAssessment/storeUsePermissions': (_, { person }) => person.is_boss === 1 ? {} : refuse('只有老板可以使用门店评估'),
  '/api/mch/profitAssessment/singleStoreProfit': (_, { world }) => ({ list: world.estimate }),
}
