/**
 * The options that a value names. Several are joined by commas, and one may hold a comma itself, such as "1,000-3,000元":
 * the longest are found first.
 */
export function chosenOf(value: string | string[] | null, options: string[]) {
  if (Array.isArray(value)) return value
  let rest = `,${value ?? ''},`
  return [...options].sort((one, other) => other.length - one.length).filter((option) => {
    const before = rest
    rest = rest.replace(`,${option},`, ',,')
    return rest !== before
  })
}
