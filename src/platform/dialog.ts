import { accent } from './pages'

/** So long after a tap its second half may still come, and is not meant for what has appeared under the finger. */
const DOUBLE_TAP = 300

/** The platform's own dialog, in the colours of the page. */
export const showDialog = (question: UniApp.ShowModalOptions) => uni.showModal({ ...question, confirmColor: question.confirmColor ?? accent() })

let asking = false

/** A question in the platform's own dialog; whether the answer was yes. One at a time. The app's styles keep the browser's dialog deaf at first. */
export async function askWhole(question: UniApp.ShowModalOptions) {
  if (asking) return false
  asking = true
  // #ifdef APP-PLUS
  await new Promise(resolve => setTimeout(resolve, DOUBLE_TAP))
  // #endif
  void DOUBLE_TAP
  try {
    return (await showDialog(question)).confirm
  }
  finally {
    asking = false
  }
}
