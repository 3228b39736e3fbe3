const STANDARD = 1
const SCRIPTS = 2

/** Takes the first section of a kind out, where it stands at `from` or later. */
function without<Section extends { type: number }>(sections: Section[], type: number, from: number) {
  const at = sections.findIndex(section => section.type === type)
  return at < from ? sections : sections.filter((_, place) => place !== at)
}

/** What a task shows of its guide: some kinds of tasks have words of their own, and need neither standards nor scripts. */
export function guideTabs<Section extends { type: number }>(sections: Section[], task_key = ''): Section[] {
  if (task_key === 'appointment_04') return without(sections, SCRIPTS, 0)
  // every key of these holds "special" or "summary_wake"; one may hold both, and is looked through for each
  const rounds = [task_key.includes('summary_wake'), task_key.includes('special')].filter(Boolean)
  return rounds.reduce(left => without(without(left, STANDARD, 1), SCRIPTS, 1), sections)
}
