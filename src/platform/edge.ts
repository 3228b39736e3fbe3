import type { ComponentInternalInstance } from 'vue'

/** An iPhone closes a page with a stroke from the edge of its screen, and nothing can ask before. This says whether it may. */
export function letStroke(control: ComponentInternalInstance | null, may: boolean) {
  // #ifdef APP-PLUS
  const page = control?.root.proxy as unknown as { $page: { meta: { isQuit?: boolean } }, $getAppWebview: () => PlusWebviewWebviewObject | null } | undefined
  // the way back from a tab leaves the app: no stroke may close its page
  if (page && !page.$page.meta.isQuit) page.$getAppWebview()?.setStyle({ popGesture: may ? 'close' : 'none' })
  // #endif
  void [control, may]
}
