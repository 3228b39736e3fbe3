import { ref } from 'vue'
import { post } from '@/common/req/network'
import type { store } from '@/common/store'
import { wholeList } from '@/common/wholeList'

/** Login that has answered what interests it, or whose labels did not load: it is asked again when the app next starts. */
export const putOff = ref<typeof store.login>()

/** The labels of the material library. */
export const mediaLabels = (labelType: number, forSave = false) => wholeList((page, limit) => post('/api/mch/media/labelIndex', { page, limit, labelType }, forSave), ({ list }) => list, ({ id }) => id)
