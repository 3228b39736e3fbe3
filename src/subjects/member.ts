import type { StaffUser } from '@contract/staff'
import { useLoad } from '@/common/loads'
import type { Answer } from '@/common/req/answer'
import { knownUser, rememberedUser } from '@/common/userInfo'
import { pack, t } from '@/language/pack'

const texts = pack({ missing: t('部分功能没有加载出来', 'Some of this page could not be loaded') })

/** The signed-in member, by whom a page decides what it offers: at once as far as the device knows it, else with another try. */
export function useMember() {
  const member = useLoad(async (): Promise<Answer<StaffUser>> => {
    const data = await knownUser()
    return data ? { ok: true, code: 0, message: '', data } : { ok: false, code: -1, message: texts.missing, data: undefined! }
  })
  member.data.value = rememberedUser()
  return member
}
