import type { Id, Nothing } from './envelope'

/** Somebody who may sign contracts. */
export interface ContractUser { token: string, nickname: string }

export interface ContractRow {
  id: Id
  name: string
  /** 0 to be signed, 1 done, 2 refused, 3 withdrawn, 4 overdue. */
  state: number
  initiatorName: string
  signers: string
  startTime: string
  endTime: string
}

export interface ContractsApi {
  '/api/mch/contract/personalInformation': { fields: Nothing, data: ContractUser }
  '/api/mch/contract/contractList': {
    fields: {
      pageNum: number
      pageSize: number
      state?: number | ''
      /** 1: it is the person's turn, 0: others'. */
      self?: number | ''
    }
    data: { rows: ContractRow[] }
  }
}
