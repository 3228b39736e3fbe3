import arrowLeft from 'lucide-static/icons/chevron-left.svg?raw'
import arrowRight from 'lucide-static/icons/chevron-right.svg?raw'
import arrowDown from 'lucide-static/icons/chevron-down.svg?raw'
import check from 'lucide-static/icons/check.svg?raw'
import close from 'lucide-static/icons/x.svg?raw'
import plus from 'lucide-static/icons/plus.svg?raw'
import edit from 'lucide-static/icons/square-pen.svg?raw'
import mapPin from 'lucide-static/icons/map-pin.svg?raw'
import store from 'lucide-static/icons/store.svg?raw'
import trash from 'lucide-static/icons/trash-2.svg?raw'
import minus from 'lucide-static/icons/minus.svg?raw'
import cart from 'lucide-static/icons/shopping-cart.svg?raw'
import headset from 'lucide-static/icons/headset.svg?raw'
import home from 'lucide-static/icons/house.svg?raw'
import link from 'lucide-static/icons/link.svg?raw'
import qr from 'lucide-static/icons/qr-code.svg?raw'
import share from 'lucide-static/icons/share-2.svg?raw'
import star from 'lucide-static/icons/star.svg?raw'
import toTop from 'lucide-static/icons/arrow-up-to-line.svg?raw'
import chat from 'lucide-static/icons/message-circle.svg?raw'
import moments from 'lucide-static/icons/aperture.svg?raw'
import erase from 'lucide-static/icons/delete.svg?raw'
import search from 'lucide-static/icons/search.svg?raw'
import inbox from 'lucide-static/icons/inbox.svg?raw'
import offline from 'lucide-static/icons/cloud-off.svg?raw'

const starFilled = star.replace('fill="none"', 'fill="currentColor"')

/** The line drawings that the app carries itself; pictures named by the pages come from the server. */
export const glyphs = { arrowLeft, arrowRight, arrowDown, check, close, plus, minus, search, edit, mapPin, store, trash, cart, headset, home, link, qr, share, star, starFilled, toTop, erase, chat, moments, inbox, offline }

export type GlyphName = keyof typeof glyphs
