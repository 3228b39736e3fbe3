import type { Answer } from './req/answer'

export function toast(title: string, duration = 1500) {
  if (title) uni.showToast({ title, icon: 'none', duration })
}

/** Says why something did not work. A login that ended has its own message. */
export function tell(answer: Pick<Answer<unknown>, 'code' | 'message'>) {
  if (answer.code !== 401) toast(answer.message)
}

let open = 0

/** Covers the screen while `work` runs; the cover goes whatever happens. */
export async function busy<Result>(title: string, work: () => Promise<Result>): Promise<Result> {
  open++
  uni.showLoading({ title, mask: true })
  try {
    return await work()
  }
  finally {
    if (--open === 0) uni.hideLoading()
  }
}

/** A question with two answers, in the platform's own dialog. */
export async function confirmed(content: string, { title = '提示', yes = '确定', no = '取消' } = {}) {
  const { confirm } = await uni.showModal({ title, content, confirmText: yes, cancelText: no })
  return confirm
}
