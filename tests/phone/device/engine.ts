/** What JavaScript has learned since the engine of about Chrome 83 that runs the app's logic on an Android phone. */
const YOUNGER: [object, string][] = [
  [Object, 'groupBy hasOwn'],
  [Map, 'groupBy'],
  [Promise, 'any try withResolvers'],
  [Array, 'fromAsync'],
  [Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with'],
  [String.prototype, 'at isWellFormed replaceAll toWellFormed'],
  [Set.prototype, 'difference intersection isDisjointFrom isSubsetOf isSupersetOf symmetricDifference union'],
]

/** Names that this engine does not know, or was built without. */
const MISSING = ['AggregateError', 'FinalizationRegistry', 'Intl', 'Iterator', 'Temporal', 'WeakRef']

/** Names that it knows without a browser around it. */
declare const JAVASCRIPT: string[]

export const knows = (name: string) => JAVASCRIPT.includes(name) && !MISSING.includes(name)

export function forgetYounger() {
  for (const [owner, names] of YOUNGER) {
    for (const name of names.split(' ')) Reflect.deleteProperty(owner, name)
  }
}

/** Without `Intl` no expression asks what kind of letter one is, and iPhones look behind only since iOS 16.4: nothing after such an expression runs. */
export const readExpressions = (code: string) => code.replace(/\\p\{/gi, '\\p(').replace(/\(\?<(?=[=!])/g, '(?<~')
