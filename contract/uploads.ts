export interface UploadsApi {
  /** Keeps a picked, filmed or recorded file; `url` is its address. */
  '/api/aliOss/upload': { fields: { file: string }, data: { url: string } }
}
