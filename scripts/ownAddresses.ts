import type { Plugin } from 'vite'

/** Their defaults are pages, pictures and services that only the stand-in has. */
const SETTINGS = [
  'VITE_USER_AGREEMENT', 'VITE_PRIVACY_POLICY', 'VITE_DISCLAIMER', 'VITE_MANUAL', 'VITE_TUTORIALS', 'VITE_PICTURES', 'VITE_TABLE_FORMS',
  'VITE_PRODUCT_PAGE', 'VITE_INSTRUMENTS', 'VITE_CLOUD_FILES', 'VITE_MAP_PLACES', 'VITE_MAP_SQUARES',
]

/** Names what a phone package would look for at the operator's server in vain. */
export function ownAddresses(given: Record<string, string>): Plugin {
  return {
    name: 'own-addresses',
    generateBundle(_, files) {
      // the package is made in two steps, and the first one tells
      if (!('app-service.js' in files)) return
      const missing = SETTINGS.filter(name => given[name] === undefined)
      if (missing.length) console.warn(`These lead nowhere without an address of your own, unless your server has what the stand-in has: ${missing.join(', ')}`)
    },
  }
}
