/*
 * Lists a merchant's contracts for its boss; both answers go through signerOf, which refuses
 * anybody else.
 */
import type { ContractsApi } from '../../contract/contracts'
import { num, pageOf, refuse, type Answers } from '../answers'
import type { Session } from '../session'

/** Contracts are the business of whoever leads. */
const signerOf = ({ person }: Session) => person.is_boss ? person : refuse('没有查看合同的权限')

export const contracts: Answers<ContractsApi> = {
  '/api/mch/contract/personalInformation': (_, session) => ({ token: 'contract', nickname: signerOf(session).nickname }),

  '/api/mch/contract/contractList': ({ pageNum, pageSize, state = '', self = '' }, session) => {
    const { mch_id, nickname } = signerOf(session)
    // An empty string means no filter, so state 0 can still be asked for. With self 1 the contract
    // must be waiting for this nickname; with any other value it must not be.
    const found = session.world.contracts.filter(contract => contract.mch_id === mch_id
      && (state === '' || contract.state === num(state))
      && (self === '' || (contract.waiting === nickname) === (num(self) === 1)))
    return { rows: pageOf(found, pageNum, pageSize).map(({ mch_id: _owner, waiting: _waiting, ...row }) => row) }
  },
}
