/** What the code on an instrument holds; only its server reads it. */
export type ScannedRecord = Record<string, unknown>

/** The instruments' own server, which knows no login. */
export interface InstrumentsApi {
  '/api/instrument/send/appScanQrCode': {
    /** Status 1: start. */
    fields: { data: ScannedRecord & { appType: string }, status: 1 }
    answer: { code: number, error?: string }
  }
}
