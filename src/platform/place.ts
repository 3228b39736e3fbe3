import type { ComponentPublicInstance } from 'vue'

/** How far below the top of the screen a control begins, in px; nothing while it is not drawn. */
export function topOf(control: ComponentPublicInstance | null | undefined, selector: string): Promise<number | undefined> {
  // #ifdef H5
  const box = (control?.$el as Element | undefined)?.getBoundingClientRect()
  return Promise.resolve(box?.height ? box.top : undefined)
  // #endif
  // #ifndef H5
  return new Promise((resolve) => {
    uni.createSelectorQuery().in(control).select(selector).boundingClientRect((box) => {
      const { top, height } = box as UniApp.NodeInfo ?? {}
      resolve(height ? top : undefined)
    }).exec()
  })
  // #endif
}
