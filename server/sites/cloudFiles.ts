import { Hono, type Context } from 'hono'
import type { CloudFilesApi } from '../../contract/cloudFiles'

/** The cloud file store of the app. `keep` stores a file under a name and refuses what may not be shown again. */
export function cloudFiles(keep: (file: unknown, name: string) => Promise<unknown>, originOf: (context: Context) => string) {
  return new Hono()
    .post('/files', async (context) => {
      const { file, cloudPath } = await context.req.parseBody()
      const fileID = String(cloudPath)
      const success = /^[\w-]+(\.\w+)?$/.test(fileID) && await keep(file, fileID).then(() => true, () => false)
      return context.json<CloudFilesApi['/files']['answer']>(success ? { success, fileID } : { success })
    })
    .post('/urls', async (context) => {
      const { fileList = [] }: Partial<CloudFilesApi['/urls']['fields']> = await context.req.json().catch(() => ({}))
      const origin = originOf(context)
      return context.json<CloudFilesApi['/urls']['answer']>({ fileList: fileList.map(fileID => ({ fileID, tempFileURL: `${origin}/uploads/${fileID}` })) })
    })
}
