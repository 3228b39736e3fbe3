import type { FoundCustomer } from '@contract/customers'
import { ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { latest } from '@/common/loads'
import { post } from '@/common/req/network'
import { useTimers } from '@/common/timers'

/** Names of which nobody knows whether a customer is called so, each with its search: none has come back since they were typed. */
const unknown = new Map<string, () => ReturnType<typeof find>>()

/** Who is called like this. It is what keeps a customer from getting a second record, so a lost answer is asked for once more. */
async function find(name: string) {
  const ask = () => post('/api/mch/user/SearchCustomers', { name, shop_id: '', page: 1, limit: 15 })
  const first = await ask()
  const answer = first.ok ? first : await ask()
  if (answer.ok) unknown.delete(name)
  return answer
}

/** Customers of the merchant who are called like what somebody types. They are looked for once the fingers have rested for `pause` ms. */
export function useCustomerMatches(pause = 0) {
  const matches = ref<FoundCustomer[]>([])
  const newest = latest(async (search?: () => ReturnType<typeof find>) => search?.())
  const { after } = useTimers()
  let stop: (() => void) | undefined

  function match(typed: string) {
    const name = typed.trim()
    let answer: ReturnType<typeof find> | undefined
    const search = () => answer ??= find(name)
    if (name) unknown.set(name, search)
    stop?.()
    stop = after(pause, async () => {
      if (!name) matches.value = []
      const found = await newest(name ? search : undefined)
      if (found?.ok) matches.value = found.data.data
    })
  }

  return { matches, match }
}

/**
 * For who is about to be saved by a name alone: says once that she has a record already, or may have one, and completes with
 * whether it did. Who was found before has been shown.
 */
export async function mayHaveRecord(typed: string) {
  const name = typed.trim()
  const search = unknown.get(name)
  if (!search) return false
  const answer = await busy('', search)
  unknown.delete(name)
  if (answer.ok && !answer.data.data.some(({ user_name }) => user_name.trim() === name)) return false
  toast(answer.ok ? `“${name}”已有档案。再点一次则按新客户保存` : `没有查到“${name}”是否已有档案。重新输入姓名可以再查，再点一次则按新客户保存`)
  return true
}
