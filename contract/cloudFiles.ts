/** The cloud file store, which is none of the operator's interfaces and knows no login. */
export interface CloudFilesApi {
  /** Keeps the `file` that comes with it under `cloudPath`. */
  '/files': { fields: { cloudPath: string }, answer: { success: boolean, fileID?: string } }
  /** Addresses at which kept files can be read for a while. */
  '/urls': { fields: { fileList: string[] }, answer: { fileList: { fileID: string, tempFileURL: string }[] } }
}
