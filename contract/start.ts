import type { RefusesInside } from './envelope'

export interface UrlConfig {
  /** Entry address of the action API. */
  mini_url: string
  /** Base address of shared browser links. */
  H5: string
  /** Base address of static pictures. */
  endurl: string
  kefu_url?: string
}

export interface StartActions {
  'url/geturl': RefusesInside<{ fields: { get: string }, data: UrlConfig }>
}
