/** Colours of the three groups of stages, by their place. */
export const GROUP_COLORS = ['#b7905b', '#06a561', '#f34a43']

const FIRST = [2, 3, 4, 16]
const LAST = [13, 14, 15]

/** The colour of a stage's name, by its id alone: a customer's stage is shown before the groups are known. */
export function stageColor(id: number) {
  return GROUP_COLORS[FIRST.includes(id) ? 0 : LAST.includes(id) ? 2 : 1]
}
