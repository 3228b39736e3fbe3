const hex = (digits: number) => Array.from({ length: digits }, () => Math.floor(Math.random() * 16).toString(16)).join('')

/** A name that no other file of the store has, with the ending of the picked one. */
export function cloudPath(file: string, now = Date.now()) {
  const second = Math.floor(now / 1000) * 1000
  const name = [hex(8), second, hex(4), `4${hex(3)}`, `${'89ab'[Math.floor(Math.random() * 4)]}${hex(3)}`, hex(12)].join('-')
  // a browser's picked files have no ending
  const ending = /\.(\w+)$/.exec(file)?.[1]
  return ending ? `${name}.${ending.toLowerCase()}` : name
}
