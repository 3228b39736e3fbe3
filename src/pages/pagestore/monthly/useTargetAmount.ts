/*
 * Holds the month whose target amount is being edited, sends the new amount under that month's id,
 * and after success ends the edit and hands the amount to the caller.
 */
import type { TargetMonth } from '@contract/plans'
import { ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'

/** The performance that somebody wants to reach in a month, while it is being changed. */
export function useTargetAmount(saved: (amount: number) => unknown) {
  const editing = ref<TargetMonth>()

  const { submit: btnEditAmount, pending } = useSubmit(async (amount: string) => {
    const target_id = editing.value?.id ?? 0
    const answer = await busy('更新中...', () => save('/api/mch/employee/setPerformanceTargetAmount', { target_id, amount }))
    // After a failure `editing` keeps its month and `saved` is not called, so the caller's figure
    // stays unchanged.
    if (!answer.ok) {
      tell(answer)
      return
    }
    toast('更新成功!')
    editing.value = undefined
    saved(Number(amount))
  })

  return { editing, edit: (month: TargetMonth) => void (editing.value = month), btnEditAmount, pending }
}
