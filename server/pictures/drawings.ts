/** Quiet pictures of people, goods and rooms, the same ones for the same number. */

const pick = <Value>(values: Value[], n: number) => values[((n % values.length) + values.length) % values.length]

/** `px`: how large it is by itself, where a page goes by that. */
function svg(width: number, height: number, body: string, px?: number) {
  // Without px only the view box is given and the page decides the size. With px the height
  // follows the proportions: 750 for a 100 by 100 drawing gives 750 by 750.
  return `<svg xmlns="http://www.w3.org/2000/svg"${px ? ` width="${px}" height="${px * height / width}"` : ''} viewBox="0 0 ${width} ${height}">${body}</svg>`
}

/**
 * Runs from the top left to the bottom right corner. The id must be the one that the caller's fill
 * names in url(#id), or the ground stays unpainted.
 */
const ground = (id: string, from: string, to: string) =>
  `<defs><linearGradient id="${id}" x1="0" y1="0" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>`

/**
 * pick wraps around at the length of a list, so adding or removing a colour here changes the
 * pictures that existing numbers give.
 */
const SKIN = ['#f5d6c0', '#f0c9ad', '#eabf9f', '#f7dfce']
const HAIR = ['#3a2a22', '#4b352a', '#2a2422', '#6b4a34']
const CLOTH = ['#b7905b', '#7f8fa8', '#c98a7d', '#86a08c', '#a58bb0', '#4b4743']
const WALL = ['#efe6da', '#e5e9ee', '#f3e2de', '#e6ede6', '#ece4f0', '#f5ecd9']

/**
 * Paints from back to front: wall, long hair, clothes, neck, face, fringe, eyes, mouth and cheeks,
 * so later shapes cover the edges of earlier ones. The choices depend on n modulo 3, 4 or 6, so
 * faces repeat after 12: 7 and 19 are the same person.
 */
export function person(n: number) {
  const hair = pick(HAIR, n * 3 + 1)
  const skin = pick(SKIN, n)
  const long = n % 3 !== 0
  const back = long ? `<path d="M25 76V44c0-18 11-29 25-29s25 11 25 29v32c0 6-50 6-50 0z" fill="${hair}"/>` : ''
  const fringe = pick([
    'M31 45c-2-19 8-29 19-29s21 10 19 29c-3-9-7-14-12-16-7 6-17 8-26 16z',
    'M31 45c-2-19 8-29 19-29s21 10 19 29c-4-6-5-12-8-15-8 2-15 1-20-1-4 4-8 8-10 16z',
    'M31 44c-1-18 8-28 19-28s20 10 19 28c-2-8-9-15-19-15s-17 7-19 15z',
  ], n)
  return svg(100, 100, `<rect width="100" height="100" fill="${pick(WALL, n)}"/>${back}
<path d="M12 100c1-20 17-29 38-29s37 9 38 29z" fill="${pick(CLOTH, n * 5)}"/>
<path d="M42 58h16v14c0 10-16 10-16 0z" fill="${skin}"/><path d="M42 63c4 5 12 5 16 0v4c-4 5-12 5-16 0z" fill="#000" opacity=".07"/>
<path d="M33 44c0-13 7-20 17-20s17 7 17 20c0 12-8 21-17 21s-17-9-17-21z" fill="${skin}"/><path d="${fringe}" fill="${hair}"/>
<g fill="#3a2e28"><circle cx="43" cy="45" r="1.7"/><circle cx="57" cy="45" r="1.7"/></g>
<path d="M45.500 54c2.500 2.600 6.500 2.600 9 0" fill="none" stroke="#b5654f" stroke-width="1.600" stroke-linecap="round"/>
<g fill="#e58f7b" opacity=".35"><circle cx="39" cy="51" r="3"/><circle cx="61" cy="51" r="3"/></g>`)
}

/** Bottles and jars as they stand on a base line at 0, in a colour and its shade. */
const GOODS: ((colour: string, shade: string) => string)[] = [
  (c, s) => `<rect x="-11" y="-46" width="22" height="46" rx="5" fill="${c}"/><rect x="-5" y="-58" width="10" height="13" fill="${s}"/><rect x="-4" y="-72" width="8" height="15" rx="4" fill="#fff"/><rect x="-7" y="-30" width="14" height="16" rx="1" fill="#fff" opacity=".7"/>`,
  (c, s) => `<path d="M-20-58h40v58h-40z" fill="${c}"/><path d="M-20-58h40v6h-40z" fill="${s}"/><ellipse cy="-26" rx="11" ry="14" fill="#fff" opacity=".75"/><g fill="${s}"><circle cx="-4" cy="-29" r="1.500"/><circle cx="4" cy="-29" r="1.500"/></g>`,
  (c, s) => `<rect x="-8" y="-30" width="16" height="30" rx="1" fill="#3b3431"/><rect x="-7" y="-42" width="14" height="13" fill="#e2c297"/><path d="M-6-42v-16c0-3 12-10 12-4v20z" fill="${s}"/><rect x="12" y="-28" width="16" height="28" rx="1" fill="${c}"/>`,
  (c, s) => `<path d="M-14-60h28l-4 50h-20z" fill="${c}"/><path d="M-14-60h28v4h-28z" fill="${s}"/><rect x="-9" y="-10" width="18" height="10" rx="2" fill="#fff"/><rect x="-6" y="-44" width="12" height="18" fill="#fff" opacity=".6"/>`,
  (c, s) => `<rect x="-22" y="-24" width="44" height="24" rx="6" fill="${c}"/><rect x="-23" y="-38" width="46" height="15" rx="4" fill="#e2c297"/><rect x="-12" y="-17" width="24" height="9" rx="1" fill="#fff" opacity=".7"/><path d="M-22-24h44v3h-44z" fill="${s}"/>`,
  (c, s) => `<rect x="-15" y="-48" width="30" height="48" rx="8" fill="${c}"/><rect x="-4" y="-58" width="8" height="11" fill="${s}"/><path d="M-5-66h18v5h-5v3h-13z" fill="#fff"/><rect x="-9" y="-34" width="18" height="20" rx="2" fill="#fff" opacity=".65"/>`,
  (c, s) => `<rect x="-12" y="-56" width="24" height="44" rx="4" fill="${c}"/><rect x="-12" y="-13" width="24" height="13" rx="2" fill="${s}"/><circle cy="-36" r="6" fill="#fff" opacity=".75"/>`,
  (c, s) => [-17, 0, 17].map(x => `<g transform="translate(${x})"><path d="M-6-36c0-5 2-5 2-10h8c0 5 2 5 2 10v36h-12z" fill="${c}"/><rect x="-4" y="-52" width="8" height="6" fill="${s}"/><rect x="-6" y="-26" width="12" height="12" fill="#fff" opacity=".7"/></g>`).join(''),
]
/**
 * Each series holds the colour and shade of a product, then the two ends of its ground. goods and
 * banner take them apart by position, so the order counts.
 */
const SERIES = [['#f0b99a', '#d98f6c', '#fbeee5', '#f4dccb'], ['#b9cbdc', '#8ba5be', '#eef3f7', '#d9e4ed'], ['#e3a3a8', '#c77b83', '#fbecec', '#f2d5d5'], ['#b8d0b9', '#8fb092', '#eff5ee', '#dbe8da']]

/** Three views of each product: alone, as a pair, and close. */
export function goods(n: number) {
  const product = Math.floor(n / 3)
  // Three numbers in a row show one product, and the series changes only after all eight shapes
  // have had their turn: 24, 25 and 26 are product 8, the first shape again in the second series.
  // Four series of eight shapes in three views give 96 pictures before they repeat.
  const [colour, shade, from, to] = pick(SERIES, Math.floor(product / GOODS.length))
  const draw = pick(GOODS, product)(colour, shade)
  // The shape is drawn upwards from 0, so moving it to x and y before scaling keeps its foot at
  // that point whatever its size. The shadow grows along: at 0.9 it reaches 23.4 to each side.
  const at = (x: number, y: number, size: number) => `<ellipse cx="${x}" cy="${y}" rx="${size * 26}" ry="${size * 3}" opacity=".12"/><g transform="translate(${x} ${y}) scale(${size})">${draw}</g>`
  // In the pair the larger one comes second and so stands in front. The close view puts the base
  // line at 104, below the edge of the 100 high box, which cuts the foot off.
  const views = [at(50, 82, 0.9), at(32, 80, 0.62) + at(68, 84, 0.74), at(50, 104, 1.35)]
  return svg(100, 100, `${ground('g', from, to)}<rect width="100" height="100" fill="url(#g)"/><circle cx="76" cy="26" r="18" fill="#fff" opacity=".45"/><rect y="${n % 3 === 2 ? 96 : 80}" width="100" height="22" fill="#fff" opacity=".35"/>${pick(views, n)}`, 750)
}

/** Rooms, treatments and results: four to three. */
export function care(n: number) {
  const wall = pick(WALL, n)
  const colour = pick(CLOTH, n * 5 + 1)
  // the same face before its treatment and after
  const redness = pick([0.4, 0.12], Math.floor(n / 4))
  // The scene goes by n modulo 4, the redness by whole rounds of four: 2 and 6 both show the face,
  // first with cheeks at 0.4 and then at 0.12. The other scenes ignore redness. With a fifth scene
  // the divisor 4 above would have to change too.
  const scenes = [
    `<rect x="14" y="58" width="92" height="12" rx="6" fill="#fff"/><rect x="18" y="69" width="84" height="10" rx="3" fill="${colour}" opacity=".7"/><rect x="20" y="50" width="22" height="11" rx="5" fill="${colour}"/><path d="M94 20v22" stroke="#8a7a66" stroke-width="1.500"/><path d="M86 42h16l-4-9h-8z" fill="#e2c297"/>`,
    `<rect x="36" y="64" width="48" height="8" rx="4" fill="#fff"/><rect x="38" y="55" width="44" height="9" rx="4" fill="${colour}" opacity=".55"/><rect x="40" y="46" width="40" height="9" rx="4" fill="#fff"/><path d="M58 46c-8-10-4-20 2-26 6 6 10 16 2 26z" fill="#86a08c"/>`,
    `<path d="M20 90c2-13 16-17 30-18h20c14 1 28 5 30 18z" fill="#fff"/><path d="M52 58h16v15c0 9-16 9-16 0z" fill="#e9bd9f"/><path d="M41 42c0-15 8-23 19-23s19 8 19 23c0 14-10 25-19 25s-19-11-19-25z" fill="#f3cdb4"/><g fill="#d9604f" opacity="${redness}"><circle cx="49" cy="51" r="5"/><circle cx="71" cy="51" r="5"/></g><path d="M49 45c2 2 5 2 7 0M64 45c2 2 5 2 7 0M56 57c2.500 2 5.500 2 8 0" fill="none" stroke="#8a5a48" stroke-width="1.500" stroke-linecap="round"/><path d="M39 40c-2-17 8-28 21-28s23 11 21 28c-5-8-12-11-21-11s-16 3-21 11z" fill="#fff"/>`,
    `<rect x="24" y="20" width="32" height="44" rx="16" fill="#fff" opacity=".85"/><rect x="64" y="48" width="36" height="5" rx="2" fill="#8a7a66"/><rect x="70" y="32" width="9" height="16" rx="2" fill="${colour}"/><rect x="83" y="26" width="7" height="22" rx="2" fill="#e2c297"/><rect x="18" y="72" width="84" height="4" rx="2" fill="#fff"/>`,
  ]
  return svg(120, 90, `${ground('c', wall, '#fffdf9')}<rect width="120" height="90" fill="url(#c)"/><rect y="72" width="120" height="18" fill="#000" opacity=".05"/>${pick(scenes, n)}`)
}

/** What customers are marked on: the face, the body from the front, and from behind. */
export function portrait(n: number) {
  const line = 'fill="none" stroke="#b08968" stroke-width="2" stroke-linecap="round"'
  const face = `<path d="M78 262h44v42c0 20 50 18 62 44v52H16v-52c12-26 62-24 62-44z" fill="#eabf9f"/><path d="M36 150c0-62 26-92 64-92s64 30 64 92c0 66-32 130-64 130s-64-64-64-130z" fill="#f5d6c0"/>
<path d="M30 160C18 84 50 34 100 34s82 50 70 126c-8-46-30-72-70-72s-62 26-70 72z" fill="#4b352a"/>
<path d="M56 146c8-8 22-8 30-2M114 144c8-6 22-6 30 2M60 164c7-7 17-7 24 0-7 6-17 6-24 0zM116 164c7-7 17-7 24 0-7 6-17 6-24 0zM100 168c-2 14-8 24-6 30 3 4 9 4 12 0M82 230c12-9 24-9 36 0-12 10-24 10-36 0z" ${line}/>`
  // Front and back share this headless body, so their outlines agree; a change here shows in both.
  // Each adds its own head on top.
  const body = `<path d="M88 70h24v20c4 8 38 8 46 22 6 14 8 70 16 108l-14 4c-10-30-16-56-20-78 0 34 4 50 4 78 0 50-8 90-12 168h-24l-8-150-8 150H68c-4-78-12-118-12-168 0-28 4-44 4-78-4 22-10 48-20 78l-14-4c8-38 10-94 16-108 8-14 42-14 46-22z" fill="#f5d6c0"/><path d="M58 214c26 10 58 10 84 0l2 44c-14 2-30 4-44 2-14 2-30 0-44-2z" fill="#e9dccb"/>`
  const front = `${body}<path d="M64 132c10 8 26 8 36 0 10 8 26 8 36 0v22c-20 10-52 10-72 0z" fill="#e9dccb"/><ellipse cx="100" cy="44" rx="22" ry="29" fill="#f5d6c0"/><path d="M76 48c-4-24 8-38 24-38s28 14 24 38c-4-14-12-20-24-20s-20 6-24 20z" fill="#4b352a"/><path d="M100 184v4M84 112c-8-4-16-4-22 0M116 112c8-4 16-4 22 0" ${line}/>`
  const back = `${body}<path d="M76 66c-6-34 4-56 24-56s30 22 24 56c-10 8-38 8-48 0z" fill="#4b352a"/><path d="M100 104v104M78 118c4 12 6 24 4 36M122 118c-4 12-6 24-4 36" ${line}/>`
  return svg(200, 400, `<rect width="200" height="400" rx="12" fill="#f8f1e7"/>${pick([face, front, back], n)}`)
}

const LINES = [['春日焕肤季', '门店同款 线上直达'], ['会员专享 9.2 折', '登录即可查看会员价'], ['到店自提 免运费', '就近门店 随时取货'], ['新品上市', '温和配方 每日安心'], ['满 200 减 30', '领券下单更划算'], ['新客大礼包', '精选组合 一次带走']]

/**
 * The colours go by n, the words by n - 1: banner 1 has the first words on the second series.
 * Banner 0 reaches index -1, which pick wraps to the last words.
 */
export function banner(n: number) {
  const [colour, shade, from, to] = pick(SERIES, n)
  const [title, text] = pick(LINES, n - 1)
  // Kinds n and n + 3 are never the same shape, because there are eight to choose from. The
  // tallest is 72 high, so at 3.2 it still fits above its base line.
  const stand = (x: number, y: number, size: number, kind: number) => `<g transform="translate(${x} ${y}) scale(${size})">${pick(GOODS, kind)(colour, shade)}</g>`
  return svg(750, 320, `${ground('b', from, to)}<rect width="750" height="320" fill="url(#b)"/><circle cx="600" cy="150" r="140" fill="#fff" opacity=".45"/>${stand(540, 280, 2.8, n)}${stand(650, 285, 3.2, n + 3)}
<g font-family="PingFang SC,Noto Sans CJK SC,sans-serif"><text x="48" y="150" font-size="52" font-weight="600" fill="#3b2f28">${title}</text><text x="50" y="200" font-size="26" fill="#7a6a5e">${text}</text></g>`)
}

/** What a store looks like inside, as wide as a screen: a bed and its lamp, a mirror over its shelf, a plant. */
export function room(n: number) {
  const wall = pick(WALL, n + 1)
  const colour = pick(CLOTH, n * 5 + 1)
  // COLOUR is a placeholder that occurs twice, hence the g flag. The bed is 70 high and is set at
  // 250, so it ends at 320, where the floor begins.
  const bed = '<rect width="250" height="34" rx="17" fill="#fff"/><rect x="12" y="30" width="226" height="40" rx="8" fill="COLOUR" opacity=".7"/><rect x="10" y="-26" width="64" height="32" rx="15" fill="COLOUR"/>'.replace(/COLOUR/g, colour)
  const lamp = '<path d="M0 0v70" stroke="#8a7a66" stroke-width="4"/><path d="M-26 104h52l-13-36h-26z" fill="#e2c297"/>'
  const mirror = '<rect width="92" height="132" rx="46" fill="#fff" opacity=".85"/><rect x="-26" y="160" width="144" height="12" rx="5" fill="#8a7a66"/><rect x="4" y="122" width="22" height="38" rx="4" fill="COLOUR"/><rect x="66" y="112" width="16" height="48" rx="4" fill="#e2c297"/>'.replace(/COLOUR/g, colour)
  const plant = '<path d="M0 0c-34-40-26-92 0-120 26 28 34 80 0 120zM0 0c-52-8-70-44-72-76 38 6 66 34 72 76zM0 0c52-8 70-44 72-76-38 6-66 34-72 76z" fill="#86a08c"/><path d="M-30-4h60l-8 62h-44z" fill="#fff"/>'
  // Places from the left for bed, mirror and plant, spaced so that they don't overlap: with n = 0
  // the bed covers 110 to 360, the mirror's shelf 434 to 578 and the plant 588 to 732. The lamp
  // moves along with the bed.
  const [first, second, third] = pick([[110, 460, 660], [420, 90, 330], [250, 590, 130]], n)
  const at = (x: number, y: number, drawing: string) => `<g transform="translate(${x} ${y})">${drawing}</g>`
  return svg(750, 400, `${ground('r', wall, '#fffdf9')}<rect width="750" height="400" fill="url(#r)"/><rect y="320" width="750" height="80" fill="#000" opacity=".05"/>${at(first, 250, bed)}${at(first + 190, 40, lamp)}${at(second, 70, mirror)}${at(third, 284, plant)}`)
}

/** The sign of a merchant: leaves on a ground of its own. */
export function logo(n: number) {
  // The rotation is about 50 74, the foot of the leaf, so that all three leaves fan out from one
  // point.
  const leaf = (turn: number) => `<path d="M50 74c-15-15-15-34 0-48 15 14 15 33 0 48z" transform="rotate(${turn} 50 74)"/>`
  return svg(100, 100, `<rect width="100" height="100" fill="${pick(CLOTH, n * 5 + 3)}"/><g fill="#fff">${leaf(0)}<g opacity=".75">${leaf(-48)}${leaf(48)}</g></g>`)
}

/** A word as a picture, for titles and buttons that pages take as one. */
export function word(text: string, colour: string, disc = false) {
  // A Chinese character is as wide as its font size, so four of them at 36 need 144. The disc has
  // a fixed width and suits a single character. The text enters the markup as it stands, so it
  // must hold no ampersand or angle bracket.
  const width = disc ? 48 : text.length * 36
  const back = disc ? `<circle cx="24" cy="24" r="22" fill="${colour}"/>` : ''
  return svg(width, 48, `${back}<text x="${width / 2}" y="${disc ? 32 : 38}" text-anchor="middle" font-family="PingFang SC,Noto Sans CJK SC,sans-serif" font-size="${disc ? 22 : 36}" font-weight="600" fill="${disc ? '#fff' : colour}">${text}</text>`)
}

/** A ground for white text, which fills a box of any shape. */
export function backdrop(from: string, to: string) {
  // svg has no parameter for the aspect ratio, so it is put in afterwards; replace with a string
  // changes just the first match, the root element. With slice the drawing covers its box and
  // loses what sticks out, instead of leaving bare strips.
  return svg(750, 400, `${ground('d', from, to)}<rect width="750" height="400" fill="url(#d)"/><g fill="#fff" opacity=".08"><circle cx="640" cy="60" r="170"/><circle cx="520" cy="380" r="110"/></g>`)
    .replace('<svg', '<svg preserveAspectRatio="xMidYMid slice"')
}

/**
 * Keyed by the file name of the card; a name without an entry gets silver, so that entry has to
 * stay.
 */
const CARDS: Record<string, [from: string, to: string]> = { silver: ['#eef1f4', '#c3cbd4'], gold: ['#f9e7bd', '#e3b563'], black: ['#4b4239', '#1d1b19'] }

/** The ground of a membership's card. */
export const memberCard = (name: string) => backdrop(...CARDS[name] ?? CARDS.silver)

/** A stamp that lies across a picture or a card. */
export function stamp(text: string, colour: string, fill = 'none') {
  // The text stays outside the group, because it would inherit the stroke and its letters would
  // thicken. It therefore carries the same turn itself: change the -18 degrees in both places.
  return svg(160, 160, `<g transform="rotate(-18 80 80)" stroke="${colour}"><circle cx="80" cy="80" r="72" fill="${fill}" stroke-width="4"/><circle cx="80" cy="80" r="62" fill="none" stroke-width="1.500"/></g>
<text x="80" y="92" transform="rotate(-18 80 80)" text-anchor="middle" font-family="PingFang SC,Noto Sans CJK SC,sans-serif" font-size="34" font-weight="600" fill="${colour}">${text}</text>`)
}

/** A soft stroke that titles stand on. */
export function stroke(colour: string) {
  return svg(160, 48, `<path d="M4 38c40-7 110-7 152-2" fill="none" stroke="${colour}" stroke-width="12" stroke-linecap="round" opacity=".25"/>`)
}

/** One square of a map, "zoom/column/row": streets that go on in the next one, houses, and here and there a park or water. */
export function square(place: string) {
  // The zoom is skipped and missing parts count as 0. For 16/5/3 the column is 5 and the row 3, so
  // n is 35 + 39 = 74: no park, no water and no wide street.
  const [, column = 0, row = 0] = place.split('/').map(Number)
  // Columns and rows can be negative; without abs the remainders below could be negative too and
  // move or shrink shapes.
  const n = Math.abs(column * 7 + row * 13)
  // Painted twice: the grey line is 2 wider than the white one over it, which leaves an edge of 1
  // on each side.
  const street = (path: string, width: number) => `<path d="${path}" fill="none" stroke="#e0dad0" stroke-width="${width + 2}"/><path d="${path}" fill="none" stroke="#fff" stroke-width="${width}"/>`
  // Two rows of four, between the streets. For n = 74 the house with at = 5 stands at 78, 158 and
  // measures 27 by 36.
  const houses = [0, 1, 2, 3, 4, 5, 6, 7].map((at) => {
    const [x, y] = [at % 4 * 64 + 14, Math.floor(at / 4) * 128 + 20 + (n + at) % 3 * 10]
    return `<rect x="${x}" y="${y}" width="${24 + (n + at * 5) % 12}" height="${26 + (n * at) % 30}" rx="2" fill="#e7e1d7"/>`
  }).join('')
  // Parks come where n divides by 3, water where it divides by 5; a square such as 0/0/0 has both.
  const green = n % 3 ? '' : `<rect x="${72 + n % 2 * 64}" y="${8 + n % 5 * 20}" width="48" height="104" rx="10" fill="#d3e5cb"/>`
  const water = n % 5 ? '' : '<ellipse cx="160" cy="196" rx="62" ry="34" fill="#c3dcec"/>'
  // Even columns have a wide street along their left edge, even rows one along the top. The
  // narrower streets run from -4 to 260 at the same places in every square, so their ends meet in
  // the next one.
  const main = column % 2 ? '' : street('M0 0v256', 14)
  return svg(256, 256, `<rect width="256" height="256" fill="#f4f0e9"/>${houses}${green}${water}${street('M64-4v264M192-4v264', 5)}${street('M-4 128h264', 8)}${row % 2 ? '' : street('M-4 0h264', 12)}${main}`)
}
