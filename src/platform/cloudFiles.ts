import type { CloudFilesApi } from '@contract/cloudFiles'
import { settings } from '@/common/settings'

type Answer<Call extends keyof CloudFilesApi> = Partial<CloudFilesApi[Call]['answer']> | undefined

/** The cloud file store. It is none of ours, and gets nothing of the login. */
export const cloudFiles = {
  /** Completes with the id of the stored file, or with nothing. */
  async store(filePath: string, cloudPath: string) {
    try {
      const { data } = await uni.uploadFile({ url: `${settings.cloudFiles}/files`, filePath, name: 'file', formData: { cloudPath } })
      const { success, fileID }: NonNullable<Answer<'/files'>> = JSON.parse(data) ?? {}
      return success ? fileID : undefined
    }
    catch {
      return undefined
    }
  },

  /** Addresses for a while, in the order of the ids; none when one is missing. */
  async urls(ids: string[]) {
    try {
      const { data } = await uni.request({ url: `${settings.cloudFiles}/urls`, method: 'POST', data: { fileList: ids } })
      const found = new Map((data as Answer<'/urls'>)?.fileList?.map(({ fileID, tempFileURL }) => [fileID, tempFileURL]))
      const urls = ids.flatMap(id => found.get(id) || [])
      return urls.length === ids.length ? urls : []
    }
    catch {
      return []
    }
  },
}
