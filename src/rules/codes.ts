import type { Code } from '@contract/envelope'

/** What a code says. One that is missing or empty says nothing, though it would read as 0. */
export const codeOf = (code: Code | null | undefined) => code === undefined || code === null || code === '' ? undefined : Number(code)
