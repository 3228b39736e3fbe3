import { computed } from 'vue'
import { useCountDown } from './countDown'
import { tell } from './gate'
import type { Answer } from './req/answer'
import { useSubmit } from './submits'

/** The control that has an SMS code sent, once a minute. `send` answers nothing when it did not ask for one; `left` says how long the next one takes. */
export function useCode(texts: { obtain: string, again: string }, send: () => Promise<Answer<unknown> | undefined>, left = (seconds: number, again: string) => `${seconds}S${again}`) {
  const { count, start } = useCountDown()
  const waiting = computed(() => count.value !== undefined)
  const label = computed(() => count.value === undefined ? texts.obtain : left(count.value, texts.again))

  const { submit: _verif } = useSubmit(async () => {
    const answer = waiting.value ? undefined : await send()
    if (answer?.ok) start()
    else if (answer) tell(answer)
  })

  return { label, waiting, _verif }
}
