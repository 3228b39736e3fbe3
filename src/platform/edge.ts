import type { ComponentInternalInstance } from 'vue'

/** An iPhone closes a page with a stroke from the edge of its screen, and nothing can ask before. This says whether it may. */
export function letStroke(control: ComponentInternalInstance | null, may: boolean) {
  // #ifdef APP-PLUS
  const page = control?.root.proxy as unknown as { $getAppWebview: () => PlusWebviewWebviewObject | null } | undefined
  page?.$getAppWebview()?.setStyle({ popGesture: may ? 'close' : 'none' })
  // #endif
  void [control, may]
}
