import type { CustomerChange } from '@contract/customerRecord'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import type { Answer } from '@/common/req/answer'
import { save } from '@/common/req/network'
import { useTouched } from '@/common/touched'
import type { Lists } from '@/rules/merging'
import { readCustomer, type Customer } from './useCustomer'

/** What of a record is changed by the line or by the row. */
const LISTS: Lists<Customer> = {
  instro: '\n',
  account_info: '|',
  beautician: ({ user_id }) => user_id,
  consultant: ({ user_id }) => user_id,
  orderLists: ({ title }) => title,
}

/**
 * One piece of an open customer's record: `begin` when it is opened to be changed, then `change` what was chosen or typed.
 * `send` saves it from the record as it is by now.
 */
export function useCustomerEdit(customer: () => Customer) {
  let opened = customer()
  const { filled, saveTouched } = useTouched(() => readCustomer(opened.id, true), LISTS)

  function begin() {
    opened = customer()
    filled(opened)
  }

  /** Says that it was saved, or why it was not; completes with the record as it was saved. */
  async function change(fields: Partial<Customer>, send: (whole: Customer) => Promise<Answer<unknown>>, text = '编辑成功!') {
    const written = { ...opened, ...fields }
    let whole: Customer | undefined
    const answer = await busy('加载中...', () => saveTouched(written, now => send(whole = now)))
    if (!answer.ok) {
      tell(answer)
      return
    }
    if (text) toast(text)
    opened = written
    return whole
  }

  /** Changes fields that are saved by their names. */
  function changeFields(fields: CustomerChange) {
    return change(fields, (whole) => {
      const names = Object.keys(fields) as (keyof CustomerChange)[]
      return save('/api/mch/user/instroSave', { id: whole.id, ...Object.fromEntries(names.map(name => [name, whole[name]])) })
    }, '保存成功!')
  }

  return { begin, change, changeFields }
}
