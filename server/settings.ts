/** Settings of the server stand-in; the README lists them. */
export interface Settings {
  /** The SMS code that every phone receives. */
  smsCode: string
  /** Answers come as a careless server sends them, each number in its own way; 0: exactly as the contract says. */
  careless: number
  /** Answers take as long as in a weak network. */
  late: boolean
}

export function readSettings(env: Record<string, string | undefined> = process.env): Settings {
  return { smsCode: env.SMS_CODE || '123456', careless: Number(env.CARELESS) || 0, late: !!Number(env.LATE) }
}
