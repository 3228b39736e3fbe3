import { post } from '@/common/req/network'
import { wholeList } from '@/common/wholeList'

/** The labels of the material library. */
export const mediaLabels = (labelType: number, forSave = false) => wholeList((page, limit) => post('/api/mch/media/labelIndex', { page, limit, labelType }, forSave), ({ list }) => list, ({ id }) => id)
