import type { MallPlugins } from '@contract/shopper'
import { computed, ref, watch } from 'vue'
import { confirmed } from '@/common/feedback'
import { needsLogin } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { keepPhone, loginLapsed } from '@/common/login'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { replacePage } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useSubmit } from '@/common/submits'

/** A number that waits on this device is of use so long after it was asked about. */
const WAITING = 10_000

/** Who looks at the shopper's own page, and what the operator has switched on there. */
export function useShopper() {
  const visitor = computed(() => !store.access_id || loginLapsed.value)
  const plugin = ref<Partial<MallPlugins>>(stored.get('plugin') || {})
  const { data, problem, load } = useLoad(ask, (summary) => {
    if (summary) known(summary)
  }, true)
  const person = computed(() => visitor.value ? undefined : data.value)

  // a login that took its time may arrive when its page is closed already
  watch(() => store.access_id, (access_id) => {
    data.value = undefined
    if (access_id) void load()
  })

  /** For whoever still looks at the page that asked. */
  let here = onward()

  async function ask() {
    here = onward()
    const answer = await act('user/index', { mobile: stored.get('phoneNumbers') })
    if (answer.data?.plugin) stored.set('plugin', plugin.value = answer.data.plugin)
    // a visitor may stay
    return { ...answer, ok: answer.ok || needsLogin(answer), data: answer.data?.data }
  }

  function known({ user, synchronize_type }: NonNullable<typeof data.value>) {
    keepPhone(user.mobile)
    const waiting = stored.get('phoneNumbers')
    if (Number(synchronize_type) === 1) here(() => void takeOver(waiting))
    if (waiting) setTimeout(() => stored.remove('phoneNumbers'), WAITING)
  }

  /** An account under another number of the same person. */
  let other = ''
  const { submit: takeOver } = useSubmit((mobile: string) => {
    other = mobile
    return confirmed(`是否同步${mobile}的账号信息`)
  }, () => replacePage('/pagesB/setUp/changePhone', { verifyPhone: 1, mobile: other }), 500)

  return { visitor, person, plugin, problem, load }
}
