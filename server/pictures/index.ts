/** A static picture of the operator, by its place below the static base. */
export function picture(path: string): { type: string, body: string | Uint8Array } | undefined {
  if (path.startsWith('pages/')) return { type: 'text/html; charset=utf-8', body: '<!doctype html><meta name="viewport" content="width=device-width"><h1>用户协议</h1>' }
  const hue = [...path].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % 360
  return { type: 'image/svg+xml', body: `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><rect width="1" height="1" fill="hsl(${hue} 30% 85%)"/></svg>` }
}
