/** What is entered of a training plan; an empty `s_date` stands for today, and an empty `e_date` for a plan without an end. */
export interface TrainingEntry { name: string, target_num: string, s_date: string, e_date: string }

/** Why a plan cannot be sent, or nothing. */
export function trainingFault({ name, s_date, e_date }: TrainingEntry) {
  if (e_date && e_date <= s_date) return '结束时间不能小于开始时间'
  return name.trim() ? '' : '请填写训练名称'
}

/** Why nothing of a plan is counted today; empty while it runs. */
export function idleText({ s_date = '', e_date }: { s_date?: string, e_date?: string }, today: string) {
  if (s_date > today) return `${s_date} 开始`
  return e_date && e_date < today ? '已结束' : ''
}

/** How long was practised, in whole seconds: films last parts of one. What is 0 is left out. */
export function lengthText({ minute, second }: { minute: number, second: number }) {
  const all = Math.round(minute * 60 + second)
  const [minutes, seconds] = [Math.floor(all / 60), all % 60]
  return [minutes && `${minutes}分`, seconds && `${seconds}秒`].filter(Boolean).join('') || '0'
}
