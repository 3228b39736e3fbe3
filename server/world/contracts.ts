/*
 * Builds fourteen contracts of one merchant, each starting six days before the previous one.
 */
import type { ContractRow } from '../../contract/contracts'
import { addDays, dayText } from '../../src/rules/dates'

export interface Contract extends ContractRow {
  mch_id: number
  /** Who has to sign next. */
  waiting: string
}

export interface Contracts {
  contracts: Contract[]
}

const NAMES = ['门店加盟合作协议', '仪器租赁合同', '员工保密协议', '耗材采购框架合同']

/**
 * Each runs thirty days, so the sixth ends today and later ones are over. The party waited for is
 * the one that did not initiate.
 */
export function seedContracts(now: Date): Contracts {
  return {
    contracts: Array.from({ length: 14 }, (_, at) => ({
      id: at + 1, mch_id: 1, name: NAMES[at % 4], state: at % 5, initiatorName: at % 2 ? '林知夏' : '清荷肌研', signers: '栖禾美学、清荷肌研',
      waiting: at % 2 ? '清荷肌研' : '林知夏', startTime: dayText(addDays(now, -at * 6)), endTime: dayText(addDays(now, 30 - at * 6)),
    })),
  }
}
