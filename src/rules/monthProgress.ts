import { percent } from './money'

/** The month's score as two bars: up to the pass mark, and what lies beyond the last whole hundred percent. */
export function monthProgress({ month_score, pass_mark }: { month_score: number, pass_mark: number }) {
  const reached = percent(month_score, pass_mark)
  return { parent: Math.min(100, reached), tParent: reached % 100 }
}
