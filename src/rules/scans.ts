/** The record that a scanned code holds. A plain bar code is a JSON number and holds none. */
export function scannedRecord(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return value !== null && typeof value === 'object' && !Array.isArray(value) ? { ...value } : undefined
  }
  catch {
    return undefined
  }
}
