import type { CustomerChange } from '@contract/customerRecord'
import type { Id } from '@contract/envelope'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import type { Answer } from '@/common/req/answer'
import { save } from '@/common/req/network'

/** Says that something was saved, or why it was not; completes with which of the two. */
export async function saved(request: () => Promise<Answer<unknown>>, text = '编辑成功!') {
  const answer = await busy('加载中...', request)
  if (answer.ok) toast(text)
  else tell(answer)
  return answer.ok
}

/** Changes single fields of a customer's record. */
export function saveCustomer(id: Id, fields: CustomerChange) {
  return saved(() => save('/api/mch/user/instroSave', { id, ...fields }), '保存成功!')
}
