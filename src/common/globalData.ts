import { reactive } from 'vue'

/** The app's own record for one run; nothing of it is kept on the device. */
export const globalData = reactive({
  /** Unread staff messages, mirrored on the app badge. */
  msgReadNum: 0,
  /** The server no longer knows the login: the push registration rests until somebody logs in. */
  InhibitQequest: false,
  /** Merchant name, the first part of the staff pages' watermark. */
  userInfoName: '',
  wgtVersion: '2.5.1',
  /** The push registration, asked again until the server has it. */
  cidtimer: undefined as ReturnType<typeof setInterval> | undefined,
})

export function stopCidTimer() {
  clearInterval(globalData.cidtimer)
  globalData.cidtimer = undefined
}
