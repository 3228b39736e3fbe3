/** What the contract promises of every answer on one interface: `scripts/shapes.ts` writes it. */
declare module 'virtual:shapes/*' {
  const mend: import('./shapes').Mend
  export default mend
}
