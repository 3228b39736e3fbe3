export interface UploadsApi {
  /** Keeps a picked, filmed or recorded file; `url` is its address. */
  '/api/aliOss/upload': { fields: { file: string }, data: { url: string } }
}

export interface UploadsActions {
  /** Keeps a picture; the answer is its address. */
  'mch/uploadImgs': { fields: { file: string }, data: string }
}
