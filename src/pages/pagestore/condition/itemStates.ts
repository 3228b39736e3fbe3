import type { ItemDetail } from '@contract/brands'

interface State { text: string, color: string, open?: boolean }

/** How a merchant works with an item; `open`: an application may follow. */
const STATES: Record<string, State> = {
  '-1': { text: '逾期', color: '#FF3B30', open: true },
  '0': { text: '未合作', color: '#999999', open: true },
  '1': { text: '合作中', color: '#B7905B' },
  '3': { text: '审核中', color: '#FF6010' },
  '4': { text: '审核拒绝', color: '#FF3B30', open: true },
}
const TRIAL: State = { text: '考察期', color: '#00B578' }

/** The newest record counts; without any there was no cooperation. */
export const stateOf = ({ items_join: [newest] }: ItemDetail) => STATES[newest?.status ?? 0] ?? TRIAL
