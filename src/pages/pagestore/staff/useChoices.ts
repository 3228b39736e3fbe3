/*
 * Turns the form field named in `choosing` into a sheet of options and works out what a picked
 * option changes in the staff form. Each entry of `sheets` builds its sheet from the page as it is
 * at that moment, and its `choose` returns just the changed fields without writing them. Writing
 * is left to `set`, which also closes whatever is open.
 */
import type { Scope } from '@contract/staff'
import type { FormOption, StaffFormOptions, StaffProfile } from '@contract/staffAccounts'
import { computed, ref } from 'vue'
import { ANIMALS, getChineseZodiac, getZodiacSign, SIGNS } from '@/rules/zodiac'
import { parseTime } from '@/rules/dates'
import { SCOPES } from '@/rules/staff'

export const SCOPE_NAMES: Record<Scope, string> = {
  [SCOPES.staff]: '员工', [SCOPES.boss]: '老板', [SCOPES.manager]: '店长', [SCOPES.leader]: '组长', [SCOPES.patrol]: '巡店经理', [SCOPES.partner]: '合伙人',
}

interface Option { value: string | number, label: string }

interface Shown {
  form: StaffProfile
  options: StaffFormOptions
  /** Viewing scopes that may be given. */
  may: { scopes: Scope[] }
}

interface Sheet {
  title: string
  options: Option[]
  value: string | number
  choose: (option: Option) => Partial<StaffProfile>
}

const FIRST_YEAR = 1960

const optionsOf = (list: FormOption[]) => list.map(({ id, name }) => ({ value: id, label: name }))
/**
 * The label doubles as the value, because the form keeps these choices as the words themselves and
 * not as ids.
 */
const words = (list: string[]) => list.map(label => ({ value: label, label }))

/** What the staff form chooses from lists, each with the fields that a choice changes. */
export function useChoices(page: () => Shown | undefined) {
  const sheets = {
    // Id and name change together, so the form never shows one store while holding the id of
    // another.
    store: ({ form, options }) => ({
      title: '选择门店', options: optionsOf(options.mch_store_list), value: form.mch_store_id, choose: ({ value, label }) => ({ mch_store_id: Number(value), mch_store_name: label }),
    }),
    scope: ({ form, may }) => ({
      title: '查看权限', value: form.identity, choose: ({ value }) => ({ identity: Number(value) as Scope }),
      options: may.scopes.map(value => ({ value, label: SCOPE_NAMES[value] })),
    }),
    role: ({ form, options }) => ({
      title: '选择角色', options: optionsOf(options.rule_list), value: form.rule, choose: ({ value, label }) => ({ rule: Number(value), rule_name: label }),
    }),
    zodiac: ({ form }) => ({ title: '属相', options: words(ANIMALS), value: form.chinese_zodiac, choose: ({ label }) => ({ chinese_zodiac: label }) }),
    constellation: ({ form }) => ({ title: '星座', options: words(SIGNS), value: form.constellation, choose: ({ label }) => ({ constellation: label }) }),
    year: ({ form }) => {
      const now = new Date().getFullYear()
      // Newest year first, with both ends included: in 2024 this makes 2024 - 1960 + 1 = 65
      // entries, from 2024 down to 1960.
      return { title: '入行年份', options: words(Array.from({ length: now - FIRST_YEAR + 1 }, (_, ago) => String(now - ago))), value: String(form.working_year), choose: ({ label }) => ({ working_year: Number(label) }) }
    },
  } satisfies Record<string, (page: Shown) => Sheet>

  const choosing = ref<keyof typeof sheets | 'birthday' | 'joined' | 'specialties'>()

  const sheet = computed((): Sheet | undefined => {
    const known = page()
    // 'birthday', 'joined' and 'specialties' have no entry in `sheets`, so they give undefined
    // here although `choosing` is set.
    return known && choosing.value && choosing.value in sheets ? sheets[choosing.value as keyof typeof sheets](known) : undefined
  })

  function set(change: Partial<StaffProfile>) {
    choosing.value = undefined
    // Without a loaded page the change lands in a throwaway object and is dropped.
    Object.assign(page()?.form ?? {}, change)
  }

  /** A birthday brings its animal and its sign along. */
  function confirmBirthday(birthday: string) {
    const day = parseTime(birthday)
    // `getMonth` counts from 0, so a day in March gives 2 and is passed on as 3.
    set({ birthday, chinese_zodiac: getChineseZodiac(day.getFullYear()), constellation: getZodiacSign(day.getMonth() + 1, day.getDate()) })
  }

  return { choosing, sheet, set, confirmBirthday }
}
