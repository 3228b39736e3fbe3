import type { StaffUser } from '@contract/staff'
import type { StaffMember } from '@contract/stores'
import { computed } from 'vue'
import { useMember } from '@/subjects/member'
import { stored } from '@/common/storage'
import { changeable, keepsStaff, outranks, SCOPES } from '@/rules/staff'

const BOSS_ROLE = 2
const scopeOf = ({ identity, rule }: StaffMember) => identity ?? (rule === BOSS_ROLE ? SCOPES.boss : SCOPES.staff)

/** Whom the person who is logged in may change, move to another store, and remove. */
export function useRank() {
  const { data: me, problem: unknown, load } = useMember()
  void load()

  const right = (name: string) => !!(stored.get('authority') || undefined)?.[name]
  const keeps = (user: StaffUser) => keepsStaff(user, right('storeInformation'))
  const isMe = ({ user_id }: StaffMember) => user_id === me.value?.id
  const isBelow = (member: StaffMember) => !!me.value && outranks(me.value, keeps(me.value), scopeOf(member))
  /** Where the server does not say how somebody stands, it decides what may be changed. */
  const unranked = ({ identity }: StaffMember) => identity === undefined

  return {
    /** Why it is not known who is logged in. */
    unknown,
    /** Whether others join by this person's invitation. */
    invites: computed(() => !!me.value && (keeps(me.value) || right('work'))),
    editable: (member: StaffMember) => unranked(member) || isMe(member) || isBelow(member),
    movable: (member: StaffMember) => !!me.value && changeable(me.value, keeps(me.value), { user_id: member.user_id, identity: scopeOf(member) }).store,
    /** Nobody removes themselves, or the boss. */
    removable: (member: StaffMember) => unranked(member) || !isMe(member) && scopeOf(member) !== SCOPES.boss && isBelow(member),
  }
}
