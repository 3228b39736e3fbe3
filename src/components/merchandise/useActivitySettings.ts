/*
 * Puts a product into an activity, with a selling period and a piece of music. The query kept by
 * onLoad tells submit which shop, activity and product are meant, while the freight templates and
 * the music are asked for when the page shows and somebody is logged in. confirm lets a tap
 * through to submit, which needs both times and a template before it saves and moves on to the
 * shop's products.
 */
import type { ActivityMusic } from '@contract/productActivities'
import type { FreightTemplate } from '@contract/freight'
import { onHide, onLoad } from '@dcloudio/uni-app'
import { onScopeDispose, reactive, ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { isLogin, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownShop } from '@/common/login'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import { get, save } from '@/common/req/network'
import { replacePage, useHand } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { choose_freight as texts, choose_shopping } from '@/language/freight'
import { playClip, stopClip } from '@/platform/audio'
import type { Side } from './sides'

/** Taps on the button that come sooner do nothing. */
const PAUSE = 5000

/** When a shop sells what it has picked from the platform, and to which music. */
export function useActivitySettings(side: Side) {
  let query: Record<string, string | undefined> = {}
  const form = reactive({ start_time: '', end_time: '', music: { id: '' as number | '', name: '' } })
  /** The line that was tapped. */
  const marked = ref<number>()
  // A list that comes anew takes the mark away, but form.music stays, so the music chosen before
  // is still sent.
  const musics = useLoad(() => get('/api/productActivity/getMusicList', {}), () => void (marked.value = undefined))
  const freight_list = ref<Pick<FreightTemplate, 'id'>[]>([])

  async function loadFreight() {
    const answer = await act('mch/upload_merchandise_page', { shop_id: ownShop() })
    if (answer.ok) freight_list.value = answer.data.freight_list
    else tell(answer)
    // submit goes on only when this is true. After a refusal the templates that were there before
    // stay.
    return answer.ok
  }

  onLoad(given => void (query = given ?? {}))
  onShown(() => isLogin(() => void Promise.all([loadFreight(), musics.load()])))

  function chooseMusic({ id, name, music_url }: ActivityMusic) {
    marked.value = id
    form.music = { id, name }
    playClip(music_url, true)
  }

  onHide(stopClip)
  onScopeDispose(stopClip)

  const hand = useHand<true>()
  const { submit, pending, done } = useSubmit(async () => {
    const { start_time, end_time, music } = form
    if (!start_time || !end_time) {
      toast(texts.noTime)
      return false
    }
    // The templates may not have come yet when somebody submits, so they are asked for once more.
    // A good answer without any template passes here and is stopped by the check below.
    if (!freight_list.value.length && !await busy('', loadFreight)) return false
    const [template] = freight_list.value
    if (!template) {
      toast(texts.noTemplate)
      return false
    }
    const answer = await busy(texts.adding, () => save('/api/productActivity/addProduct', {
      shop_id: query.shop_id ?? ownShop(), activity_type: Number(query.activity_type), activity_id: query.pro_id ?? '',
      freight_id: template.id, start_time, end_time, music_id: music.id,
    }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast(choose_shopping.addSuc, 1500)
    hand(true)
    return true
  }, () => replacePage(`${side.folder}/myPro`, { up1: query.up1, up2: query.up2 }), 1500)
  useUnsaved(() => form, () => done.value)

  let tapped = 0
  function confirm() {
    // A tap that is ignored does not move tapped: after one at 0 ms, another at 3000 does nothing
    // and one at 5000 counts. A tap that submit turns down for a missing time starts the pause
    // too.
    if (Date.now() - tapped < PAUSE) return
    tapped = Date.now()
    void submit()
  }

  return { form, musics, marked, chooseMusic, confirm, pending }
}
