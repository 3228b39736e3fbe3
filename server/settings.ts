/** Settings of the server stand-in; the README lists them. */
export interface Settings {
  /** The SMS code that every phone receives. */
  smsCode: string
  /** Answers come as a careless server sends them, each number in its own way; 0: exactly as the contract says. */
  careless: number
  /** What the contract calls an extra is neither known nor sent, and each save is a new one. */
  terse: boolean
  /** Answers take as long as in a weak network. */
  late: boolean
}

export function readSettings(env: Record<string, string | undefined> = process.env): Settings {
  return { smsCode: env.SMS_CODE || '123456', careless: Number(env.CARELESS) || 0, terse: !!Number(env.TERSE), late: !!Number(env.LATE) }
}
