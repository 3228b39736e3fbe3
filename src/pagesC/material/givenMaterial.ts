import type { MaterialItem } from '@contract/materials'

/** The material that a link to its preview holds, if it can be read. */
export function givenMaterial(text = ''): MaterialItem | undefined {
  try {
    const item = JSON.parse(text) as MaterialItem
    const { path, data } = item.fileInfo
    return Array.isArray(path) && Array.isArray(data) && item.key_iv ? { ...item, type: Number(item.type) } : undefined
  }
  catch {
    return undefined
  }
}
