import { standBeside } from './beside'
import { inMall } from './pages'
import { DOUBLE_TAP, rest } from './taps'

/** A browser leaves its dialog standing over the next page: whoever goes there, or back, has said no. */
function untilLeft(answer: Promise<UniApp.ShowModalRes>) {
  return new Promise<UniApp.ShowModalRes>((resolve, reject) => {
    const gone = standBeside(() => {
      gone()
      ;(uni as unknown as { hideModal: () => void }).hideModal()
      resolve({ confirm: false, cancel: true })
    })
    answer.finally(gone).then(resolve, reject)
  })
}

/** Words in the colours of the page: deep enough to be read in daylight. */
const wordsOf = () => inMall() ? '#c84008' : '#876431'

/** The platform's own dialog. */
export function showDialog(question: UniApp.ShowModalOptions): Promise<UniApp.ShowModalRes> {
  const answer = uni.showModal({ ...question, confirmColor: question.confirmColor ?? wordsOf() })
  // #ifdef H5
  return untilLeft(answer)
  // #endif
  // #ifndef H5
  return answer
  // #endif
}

let asking = false

/** A question in the platform's own dialog; whether the answer was yes. One at a time. */
export async function askWhole(question: UniApp.ShowModalOptions) {
  if (asking) return false
  asking = true
  // #ifdef APP-PLUS
  // the phone draws it by itself
  await new Promise(resolve => setTimeout(resolve, DOUBLE_TAP))
  // #endif
  try {
    return (await showDialog(question)).confirm
  }
  finally {
    asking = false
    rest()
  }
}
