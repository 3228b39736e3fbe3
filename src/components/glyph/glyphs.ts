/*
 * Gathers the SVG text of Lucide icons under names of the app's own, so that the rest of the code
 * can name a drawing without knowing the library's file name. Vite's `?raw` makes each import the
 * markup itself as a string, not an address, so the drawings are part of the bundle and need no
 * request. The names on the two sides often differ: `grip` is Lucide's menu, `home` its house, and
 * `filter` and `sliders` are the same drawing. The filled heart and star are made from the
 * outlines when the module loads. That swap replaces only the first exact `fill="none"`; markup
 * without it stays an outline, without any error.
 */
import allocation from 'lucide-static/icons/split.svg?raw'
import arrowDown from 'lucide-static/icons/chevron-down.svg?raw'
import arrowLeft from 'lucide-static/icons/chevron-left.svg?raw'
import arrowRight from 'lucide-static/icons/chevron-right.svg?raw'
import award from 'lucide-static/icons/award.svg?raw'
import badge from 'lucide-static/icons/badge-check.svg?raw'
import bell from 'lucide-static/icons/bell.svg?raw'
import book from 'lucide-static/icons/book-open.svg?raw'
import building from 'lucide-static/icons/building-2.svg?raw'
import calendar from 'lucide-static/icons/calendar-check.svg?raw'
import card from 'lucide-static/icons/id-card.svg?raw'
import cart from 'lucide-static/icons/shopping-cart.svg?raw'
import chart from 'lucide-static/icons/chart-column.svg?raw'
import chat from 'lucide-static/icons/message-circle.svg?raw'
import check from 'lucide-static/icons/check.svg?raw'
import close from 'lucide-static/icons/x.svg?raw'
import clock from 'lucide-static/icons/clock.svg?raw'
import coins from 'lucide-static/icons/coins.svg?raw'
import college from 'lucide-static/icons/graduation-cap.svg?raw'
import crown from 'lucide-static/icons/crown.svg?raw'
import download from 'lucide-static/icons/download.svg?raw'
import edit from 'lucide-static/icons/square-pen.svg?raw'
import erase from 'lucide-static/icons/delete.svg?raw'
import eye from 'lucide-static/icons/eye.svg?raw'
import filter from 'lucide-static/icons/sliders-horizontal.svg?raw'
import flash from 'lucide-static/icons/zap.svg?raw'
import gavel from 'lucide-static/icons/gavel.svg?raw'
import gem from 'lucide-static/icons/gem.svg?raw'
import gift from 'lucide-static/icons/gift.svg?raw'
import globe from 'lucide-static/icons/globe.svg?raw'
import goods from 'lucide-static/icons/shopping-bag.svg?raw'
import grip from 'lucide-static/icons/menu.svg?raw'
import headset from 'lucide-static/icons/headset.svg?raw'
import heart from 'lucide-static/icons/heart.svg?raw'
import home from 'lucide-static/icons/house.svg?raw'
import images from 'lucide-static/icons/images.svg?raw'
import inbox from 'lucide-static/icons/inbox.svg?raw'
import info from 'lucide-static/icons/info.svg?raw'
import link from 'lucide-static/icons/link.svg?raw'
import mapPin from 'lucide-static/icons/map-pin.svg?raw'
import medal from 'lucide-static/icons/medal.svg?raw'
import mic from 'lucide-static/icons/mic.svg?raw'
import minus from 'lucide-static/icons/minus.svg?raw'
import music from 'lucide-static/icons/music.svg?raw'
import moments from 'lucide-static/icons/aperture.svg?raw'
import more from 'lucide-static/icons/ellipsis.svg?raw'
import offline from 'lucide-static/icons/cloud-off.svg?raw'
import phone from 'lucide-static/icons/phone.svg?raw'
import play from 'lucide-static/icons/circle-play.svg?raw'
import plus from 'lucide-static/icons/plus.svg?raw'
import power from 'lucide-static/icons/power.svg?raw'
import qr from 'lucide-static/icons/qr-code.svg?raw'
import scan from 'lucide-static/icons/scan-line.svg?raw'
import search from 'lucide-static/icons/search.svg?raw'
import settings from 'lucide-static/icons/settings.svg?raw'
import share from 'lucide-static/icons/share-2.svg?raw'
import shuffle from 'lucide-static/icons/shuffle.svg?raw'
import sliders from 'lucide-static/icons/sliders-horizontal.svg?raw'
import staff from 'lucide-static/icons/user-round-cog.svg?raw'
import star from 'lucide-static/icons/star.svg?raw'
import store from 'lucide-static/icons/store.svg?raw'
import tag from 'lucide-static/icons/tag.svg?raw'
import toTop from 'lucide-static/icons/arrow-up-to-line.svg?raw'
import training from 'lucide-static/icons/calendar-plus.svg?raw'
import trash from 'lucide-static/icons/trash-2.svg?raw'
import truck from 'lucide-static/icons/truck.svg?raw'
import trophy from 'lucide-static/icons/trophy.svg?raw'
import upload from 'lucide-static/icons/upload.svg?raw'
import users from 'lucide-static/icons/users-round.svg?raw'

/** The same drawing with its inside filled. */
const filled = (drawing: string) => drawing.replace('fill="none"', 'fill="currentColor"')

/** The line drawings that the app carries itself; pictures named by the pages come from the server. */
export const glyphs = {
  allocation,
  arrowDown,
  arrowLeft,
  arrowRight,
  award,
  badge,
  bell,
  book,
  building,
  calendar,
  card,
  cart,
  chart,
  chat,
  check,
  close,
  clock,
  coins,
  college,
  crown,
  download,
  edit,
  erase,
  eye,
  filter,
  flash,
  gavel,
  gem,
  gift,
  globe,
  goods,
  grip,
  headset,
  heart,
  home,
  images,
  inbox,
  info,
  link,
  mapPin,
  medal,
  mic,
  minus,
  music,
  moments,
  more,
  offline,
  phone,
  play,
  plus,
  power,
  qr,
  scan,
  search,
  settings,
  share,
  shuffle,
  sliders,
  staff,
  star,
  store,
  tag,
  toTop,
  training,
  trash,
  truck,
  trophy,
  upload,
  users,
  heartFilled: filled(heart),
  starFilled: filled(star),
}

/**
 * The names that `glyphs` has, taken from its keys, so the table is the one place to add a
 * drawing: import it, list it, and its name is allowed here at once. `arrowDown` and `heartFilled`
 * are such names, while Lucide's own `chevron-down` is not. Taking out or renaming a key turns
 * uses of the old name that are typed with this into compile errors. A name that arrives as a
 * plain string, such as from an answer of the server, is not checked by this type and has to be
 * tested against the table when the app runs.
 */
export type GlyphName = keyof typeof glyphs
