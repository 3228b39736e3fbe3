/*
 * Tells any caller the addresses of the app's entry points, all built on the origin of the
 * request.
 */
import type { StartActions } from '../../contract/start'
import { open, type Answers } from '../answers'

export const start: Answers<StartActions> = {
  'url/geturl': open((_, { origin }) => ({
    mini_url: `${origin}/index.php?store_id=1`,
    H5: `${origin}/#/`,
    endurl: `${origin}/operator/`,
    kefu_url: `${origin}/operator/pages/service.html`,
  })),
}
