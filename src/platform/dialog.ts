import { accent } from './pages'
import { DOUBLE_TAP, rest } from './taps'

/** The platform's own dialog, in the colours of the page. */
export const showDialog = (question: UniApp.ShowModalOptions) => uni.showModal({ ...question, confirmColor: question.confirmColor ?? accent() })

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
