import type { Id } from '@contract/envelope'
import { computed, ref } from 'vue'

/** Ticks on rows, by their ids. Only what is offered can be ticked, and counts; a row that comes back has kept its tick. */
export function useTicks(offered: () => Id[]) {
  const ticks = ref<Id[]>([])
  const ticked = computed(() => offered().filter(id => ticks.value.includes(id)))

  /** Whether all of these are ticked, or all that there are. */
  const allTicked = (of = offered()) => of.length > 0 && of.every(id => ticked.value.includes(id))

  function tickAll(of = offered()) {
    const others = ticks.value.filter(id => !of.includes(id))
    ticks.value = allTicked(of) ? others : [...others, ...of]
  }

  function tick(id: Id) {
    if (offered().includes(id)) tickAll([id])
  }

  /** Gives all ticks up. */
  const untick = () => void (ticks.value = [])

  return { ticked, allTicked, tick, tickAll, untick }
}
