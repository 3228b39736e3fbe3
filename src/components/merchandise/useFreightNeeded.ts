import { busy, confirmed } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { ownShop } from '@/common/login'
import { onShown } from '@/common/onReturn'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { openPage } from '@/common/routes'
import { choose_shopping as texts } from '@/language/freight'
import type { Side } from './sides'

/** Goods cannot be sold without a freight template. Completes with whether there is one; else somebody is asked to make it. */
export function useFreightNeeded(side: Side) {
  let freight_status = false

  async function ask() {
    const answer = await act('mch/add_goods_page', { shop_id: ownShop() })
    freight_status = answer.ok && answer.data.freight_status
    return answer
  }

  // whoever was sent to make one comes back with it
  onShown(() => isLogin(() => void ask()))

  async function offer() {
    if (await confirmed(texts.nofreight, { yes: texts.confirm, no: texts.cancel })) openPage(`${side.folder}/freight`)
  }

  return async () => {
    if (freight_status) return true
    const go = onward()
    const answer = await busy('', ask)
    if (!answer.ok) tell(answer)
    else if (!freight_status) go(offer)
    return freight_status
  }
}
