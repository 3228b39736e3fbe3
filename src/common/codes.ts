import { computed } from 'vue'
import { useCountDown } from './countDown'
import { tell } from './gate'
import type { Answer } from './req/answer'
import { useSubmit } from './submits'

/** The control that has an SMS code sent, once a minute. `send` answers nothing when it did not ask for one. */
export function useCode(texts: { obtain: string, again: string }, send: () => Promise<Answer<unknown> | undefined>, unit = 'S') {
  const { count, start } = useCountDown()
  const waiting = computed(() => count.value !== undefined)
  const label = computed(() => waiting.value ? `${count.value}${unit}${texts.again}` : texts.obtain)

  const { submit: _verif } = useSubmit(async () => {
    const answer = waiting.value ? undefined : await send()
    if (answer?.ok) start()
    else if (answer) tell(answer)
    return false
  })

  return { label, waiting, _verif }
}
