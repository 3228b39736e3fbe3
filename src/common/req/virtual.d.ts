/** What the contract promises of every answer on one interface: `scripts/shapes.ts` writes it. */
declare module 'virtual:shapes/*' {
  const mend: import('./shapes').Mend
  export default mend
}

/** The calls that count once for each attempt, with the fields that say what they are about. */
declare module 'virtual:shapes/once' {
  const once: Record<string, string[] | undefined>
  export default once
}
