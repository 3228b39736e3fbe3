import { stored } from '@/common/storage'
import { store } from '@/common/store'

/** The merchant that the goods pages are about. */
export const shopId = () => stored.get('shop_id') || store.shop_id
