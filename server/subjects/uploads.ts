import type { UploadsActions, UploadsApi } from '../../contract/uploads'
import type { Answers } from '../answers'

/** The file is kept by now, and `file` its address. */
export const uploads: Answers<UploadsApi> = {
  '/api/aliOss/upload': ({ file = '' }) => ({ url: file }),
}

export const uploadsActions: Answers<UploadsActions> = {
  'mch/uploadImgs': ({ file = '' }) => file,
}
