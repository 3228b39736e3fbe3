import { ref } from 'vue'

/** Asks for the wallet's password in the middle of a payment, which waits for it. For pages with a `paymodel`. */
export function useWalletPassword() {
  const pay_display = ref(false)
  let answer: (password?: string) => void

  /** Nothing when the shopper leaves it at that. */
  function askPassword() {
    pay_display.value = true
    return new Promise<string | undefined>(resolve => answer = resolve)
  }

  function check_pay_password(password?: string) {
    pay_display.value = false
    answer(password)
  }

  return { pay_display, askPassword, check_pay_password, wallet_pay_cancel: () => check_pay_password() }
}
