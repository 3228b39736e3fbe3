/** Counts a page's use in the operator's statistics, where the app package has them switched on. */
export function countUse(event: string, attributes: Record<string, string>) {
  // #ifdef APP-PLUS
  uni.report?.(event, attributes)
  // #endif
  void [event, attributes]
}
