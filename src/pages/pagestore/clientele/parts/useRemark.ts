import { onBeforeUnmount, ref, type Ref } from 'vue'
import { confirmed } from '@/common/feedback'
import { stored } from '@/common/storage'
import type { Customer } from '../useCustomer'
import { useCustomerEdit } from '../useCustomerEdit'

/** The tap that ends the writing takes the focus away first. */
const ONE_TAP = 500

/** The remark about a customer. Left alone, it is saved; what was not saved stays, and is sent again when somebody says so. */
export function useRemark(customer: Ref<Customer>) {
  const { begin, changeFields } = useCustomerEdit(() => customer.value)
  /** As it is typed, while it is. */
  const instro = ref<string>()
  /** As it was saved, and as it was sent last, whatever came of it. */
  let [kept, sent] = ['', '']
  let left = 0
  let saving = Promise.resolve()

  function editRemark() {
    begin()
    instro.value = kept = sent = customer.value.instro
  }

  function saveRemark(again = false) {
    return saving = saving.then(async () => {
      const typed = instro.value
      if (typed === undefined || typed === kept || typed === sent && !again) return
      sent = typed
      const saved = await changeFields({ instro: typed })
      if (!saved) return
      kept = typed
      customer.value = saved
    })
  }

  function leaveField() {
    left = Date.now()
    void saveRemark()
  }

  async function finishRemark() {
    await saveRemark(Date.now() - left > ONE_TAP)
    if (instro.value === kept) instro.value = undefined
  }

  /** Whoever has gone is asked where they are by now. */
  onBeforeUnmount(async () => {
    const login = stored.get('access_id')
    await saveRemark()
    if (instro.value === undefined || instro.value === kept) return
    const again = await confirmed(`${customer.value.user_name}的备注还没有保存，再试一次吗？`)
    if (again && stored.get('access_id') === login) await saveRemark(true)
  })

  return { instro, editRemark, leaveField, finishRemark }
}
