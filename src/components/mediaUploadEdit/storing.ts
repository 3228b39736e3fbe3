import type { MediaFile } from '@/components/mediaUpload/mediaFile'
import { busy, toast } from '@/common/feedback'
import { SUCCESS } from '@/common/req/network'
import { sendFile } from '@/common/req/upload'
import { cloudFiles } from '@/platform/cloudFiles'
import { smallerFilm } from '@/platform/film'
import { cloudPath } from '@/rules/cloudPath'

export const CLOUD = 'uniCloud'

/** Where files go, and what goes with each. */
export interface Target {
  /** An address that answers as the operator's own does, or `CLOUD`. */
  action: string
  name: string
  formData: Record<string, string>
  headers: Record<string, string>
}

/** All of them, or none. */
async function inCloud(files: string[]) {
  const ids = await Promise.all(files.map(file => cloudFiles.store(file, cloudPath(file))))
  const stored = ids.flatMap(id => id ?? [])
  return stored.length === files.length ? cloudFiles.urls(stored) : []
}

/** Those that arrived. */
async function at({ action, name, formData, headers }: Target, files: string[]) {
  const answers = await Promise.all(files.map(file => sendFile<{ url: string }>('', SUCCESS, action, file, name, formData, headers)))
  return answers.flatMap(({ ok, data }) => ok && data?.url ? data.url : [])
}

/** Films are made smaller first. Completes with the files that are stored, at their addresses. */
export async function storeFiles(target: Target, picked: MediaFile[]): Promise<MediaFile[]> {
  const [{ type }] = picked
  const places = picked.map(({ url }) => url)
  const files = type === 1 ? await busy('压缩中...', () => Promise.all(places.map(smallerFilm))).catch(() => []) : places
  const urls = files.length ? await busy('上传中', () => target.action === CLOUD ? inCloud(files) : at(target, files)) : []
  if (urls.length < picked.length) toast('上传失败')
  return urls.map(url => ({ type, url }))
}
