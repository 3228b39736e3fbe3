const SHORT = 10_000

/** How many looked or learned, such as 9999, or 1.2w from ten thousand on. */
export function countText(count: number) {
  return count < SHORT ? String(count) : `${Math.floor(count / 1000) / 10}w`
}
