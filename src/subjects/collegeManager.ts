import { onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { confirmed } from '@/common/feedback'
import { stored } from '@/common/storage'
import { knownUser } from '@/common/userInfo'
import { SCOPES } from '@/rules/staff'

async function standing() {
  const scope = Number((await knownUser())?.is_boss)
  const entitled = !!(stored.get('authority') || undefined)?.collegeManagement
  return { leads: entitled || scope > 0, manages: entitled || scope === SCOPES.boss }
}

/** Goes on for somebody who builds what the college teaches; anybody else hears who gives that right. */
export async function manageCollege(go: () => void) {
  if ((await standing()).manages) go()
  else void confirmed('老板未给你分配使用授权！')
}

/** Whether a page offers the way to the college's management. */
export function useCollegeEntry() {
  const managementType = ref(false)
  onShow(async () => managementType.value = (await standing()).leads)
  return { managementType }
}
