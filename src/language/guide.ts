/*
 * Gives the text behind a countdown, unit included: 5 reads "5s to go".
 */
import { pack, t } from './pack'

export const index = pack({ In: t('s 后进入', 's to go') })
