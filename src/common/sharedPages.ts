import { address } from './routes'
import { settings } from './settings'
import { stored } from './storage'

/** The address that friends are sent. It leads them to one of our pages, by the name that `pages/index/share` knows it by. */
export function sharedPage(pages: string, query: Parameters<typeof address>[1]) {
  return address(`${stored.get('h5_url') || settings.browserApp}pages/index/share`, { pages, ...query })
}
