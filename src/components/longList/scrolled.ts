import type { InjectionKey } from 'vue'

/** Whether a control in a row goes only because the row is far away now: it may come back, and what it has begun goes on. */
export const SCROLLED: InjectionKey<() => boolean> = Symbol()
