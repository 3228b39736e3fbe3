import type { UploadsApi } from '../../contract/uploads'
import type { Answers } from '../answers'

export const uploads: Answers<UploadsApi> = {
  '/api/aliOss/upload': ({ file = '' }) => ({ url: file }),
}
