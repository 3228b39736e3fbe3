import type { Answer } from './req/answer'

export function toast(title: string, duration = 1500) {
  if (title) uni.showToast({ title, icon: 'none', duration })
}

/** Says why something did not work. A login that ended has its own message. */
export function tell(answer: Pick<Answer<unknown>, 'code' | 'message'>) {
  if (answer.code !== 401) toast(answer.message)
}

/** A cover that comes and goes at once only flickers, so quick answers do without. */
const QUICK = 200

let covers = 0

/** Covers the screen while `work` takes its time; the cover goes whatever happens. */
export async function busy<Result>(title: string, work: () => Promise<Result>): Promise<Result> {
  let covered = false
  const timer = setTimeout(() => {
    covered = true
    covers++
    uni.showLoading({ title, mask: true })
  }, QUICK)
  try {
    return await work()
  }
  finally {
    clearTimeout(timer)
    if (covered && --covers === 0) uni.hideLoading()
  }
}

interface Question {
  title?: string
  yes?: string
  no?: string
  /** Of the answer that goes on. */
  color?: string
}

/** A question with two answers, in the platform's own dialog. */
export async function confirmed(content: string, { title = '提示', yes = '确定', no = '取消', color }: Question = {}) {
  const { confirm } = await uni.showModal({ title, content, confirmText: yes, cancelText: no, confirmColor: color })
  return confirm
}
