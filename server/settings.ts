/** Settings of the server stand-in; the README lists them. */
export interface Settings {
  /** The SMS code that every phone receives. */
  smsCode: string
}

export function readSettings(env: Record<string, string | undefined> = process.env): Settings {
  return { smsCode: env.SMS_CODE || '123456' }
}
