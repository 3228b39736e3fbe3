import type { FoundCustomer } from '@contract/customers'
import { ref } from 'vue'
import { latest } from '@/common/loads'
import { post } from '@/common/req/network'

/** Customers of the merchant who are called like what somebody types. */
export function useCustomerMatches() {
  const matches = ref<FoundCustomer[]>([])
  const search = latest(async (name: string) => name ? post('/api/mch/user/SearchCustomers', { name, shop_id: '', page: 1, limit: 15 }) : undefined)

  async function match(name: string) {
    if (!name) matches.value = []
    const answer = await search(name)
    if (answer?.ok) matches.value = answer.data.data
  }

  return { matches, match }
}
