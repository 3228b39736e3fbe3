import type { FoundCustomer } from '@contract/customers'
import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { latest } from '@/common/loads'
import { post } from '@/common/req/network'

/** Names of which nobody knows whether a customer is called so: no search for them has come back. */
const unknown = new Set<string>()

/** Who is called like this. It is what keeps a customer from getting a second record, so a lost answer is asked for once more. */
async function find(name: string) {
  const ask = () => post('/api/mch/user/SearchCustomers', { name, shop_id: '', page: 1, limit: 15 })
  const first = await ask()
  const answer = first.ok ? first : await ask()
  if (answer.ok) unknown.delete(name)
  else unknown.add(name)
  return answer
}

/** Customers of the merchant who are called like what somebody types. */
export function useCustomerMatches() {
  const matches = ref<FoundCustomer[]>([])
  const search = latest(async (name: string) => name ? find(name) : undefined)

  async function match(typed: string) {
    const name = typed.trim()
    if (!name) matches.value = []
    const answer = await search(name)
    if (answer?.ok) matches.value = answer.data.data
  }

  return { matches, match }
}

/** For who is about to be saved by a name alone: says once that she may have a record already, and completes with whether it did. */
export function isUnknown(typed: string) {
  const name = typed.trim()
  const open = unknown.delete(name)
  if (open) toast(`没有查到“${name}”是否已有档案。重新输入姓名可以再查，再点一次则按新客户保存`)
  return open
}
