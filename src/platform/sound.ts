/** Silences what is heard now. */
let hush: (() => void) | undefined
let recording = false

/** One film or clip is heard at a time in the whole app, and none while somebody records. Whatever begins says how it is silenced. */
export function heard(silence: () => void) {
  if (hush !== silence) hush?.()
  hush = silence
  if (recording) silence()
}

/** Somebody begins to record, or has ended. */
export function listen(on: boolean) {
  recording = on
  if (on) hush?.()
}
