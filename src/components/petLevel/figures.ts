/**
 * Draws a seed figure as SVG text for four levels and hands it out as data URIs. Each entry of
 * LOOKS joins two colours with head markup built from leaf, petal and grain; draw sets these into
 * a fixed body, and source encodes the result. This is done once, when the module loads, so figure
 * merely picks a finished pair of pictures.
 */
interface Look {
  body: string
  shade: string
  /** What grows on the head. */
  head: string
}

/**
 * The path starts at its own origin and rises to y -31, so turn 0 stands upright, a negative turn
 * leans left, and size scales from the foot: 0.75 puts the tip about 23 units up.
 */
const leaf = (turn: number, colour: string, size = 1) =>
  `<path transform="translate(60 34) rotate(${turn}) scale(${size})" d="M0 0C-15-7-8-21 0-31 8-21 15-7 0 0z" fill="${colour}"/>`
/**
 * Centred 9 units above 60,20 and turned about that point, so five turns of 72 degrees close the
 * ring.
 */
const petal = (turn: number) => `<ellipse transform="rotate(${turn} 60 20) translate(60 11)" rx="6.500" ry="8" fill="#ef9f8d"/>`
const grain = (turn: number) => `<g transform="translate(60 35) rotate(${turn})"><path d="M0 0v-30" stroke="#b7905b" stroke-width="2"/>${[-10, -17, -24].map(y =>
  `<ellipse transform="rotate(32 0 ${y})" cx="0" cy="${y - 4}" rx="3" ry="5.500" fill="#f3c75f"/><ellipse transform="rotate(-32 0 ${y})" cx="0" cy="${y - 4}" rx="3" ry="5.500" fill="#e5b04a"/>`).join('')}</g>`

/** A seed that sprouts, leafs out, blooms and bears grain. */
const LOOKS: Look[] = [
  { body: '#f9e8cd', shade: '#ecd2a9', head: leaf(-32, '#93bf8f', 0.75) + leaf(32, '#7fb07f', 0.75) },
  { body: '#f9e3c3', shade: '#ebcb9d', head: leaf(-52, '#93bf8f') + leaf(52, '#7fb07f') + leaf(0, '#6a9f73') },
  { body: '#f8d9b8', shade: '#e8ba8c', head: leaf(-74, '#93bf8f') + leaf(74, '#7fb07f') + [0, 72, 144, 216, 288].map(petal).join('') + '<circle cx="60" cy="20" r="5.500" fill="#f3c75f"/>' },
  { body: '#f0cd8e', shade: '#d9a95c', head: leaf(-80, '#93bf8f') + leaf(80, '#7fb07f') + grain(-34) + grain(34) + grain(0) },
]

/**
 * The arm turns about 92,78, the point where its path starts; another origin would tear it off the
 * shoulder. It swings twice as fast as the body bobs.
 */
const MOVES = '<style>@keyframes a{to{transform:rotate(-30deg)}}@keyframes b{to{transform:translateY(-3px)}}.a{transform-origin:92px 78px;animation:a .32s ease-in-out infinite alternate}.b{animation:b .64s ease-in-out infinite alternate}</style>'

/**
 * Later shapes cover earlier ones: the head comes before the body, which hides the feet of the
 * leaves. Class b is there at rest too, but without MOVES nothing animates it.
 */
function draw({ body, shade, head }: Look, greeting: boolean) {
  const arm = greeting
    ? `<path class="a" d="M92 78c9-1 15-7 18-16" stroke="${shade}" stroke-width="9" stroke-linecap="round" fill="none"/>`
    : `<path d="M92 78c5 4 7 8 7 13" stroke="${shade}" stroke-width="9" stroke-linecap="round" fill="none"/>`
  const eyes = greeting
    ? '<path d="M42 66c2-5 8-5 10 0M68 66c2-5 8-5 10 0" stroke="#4a3a2e" stroke-width="3" stroke-linecap="round" fill="none"/>'
    : '<circle cx="47" cy="65" r="3.600" fill="#4a3a2e"/><circle cx="73" cy="65" r="3.600" fill="#4a3a2e"/><circle cx="48.300" cy="63.700" r="1.200" fill="#fff"/><circle cx="74.300" cy="63.700" r="1.200" fill="#fff"/>'
  const mouth = greeting ? '<path d="M53 73h14c0 11-14 11-14 0z" fill="#b5654f"/>' : '<path d="M55 74c3 4 7 4 10 0" stroke="#b5654f" stroke-width="2.600" stroke-linecap="round" fill="none"/>'
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120">${greeting ? MOVES : ''}<ellipse cx="60" cy="113" rx="30" ry="4" opacity=".12"/>
<g class="b"><path d="M28 78c-5 4-7 8-7 13" stroke="${shade}" stroke-width="9" stroke-linecap="round" fill="none"/>${arm}
<g stroke="${shade}" stroke-width="9" stroke-linecap="round"><path d="M48 102v7M72 102v7"/></g>${head}
<path d="M60 32c24 0 36 20 36 42 0 20-14 32-36 32S24 94 24 74c0-22 12-42 36-42z" fill="${body}"/>
<path d="M96 74c0 20-14 32-36 32S24 94 24 74c6 14 20 20 36 20s30-6 36-20z" fill="${shade}" opacity=".55"/>
<g fill="#ef9f8d" opacity=".6"><ellipse cx="39" cy="74" rx="5" ry="3.400"/><ellipse cx="81" cy="74" rx="5" ry="3.400"/></g>${eyes}${mouth}</g></svg>`
}

/**
 * Encoding is needed because a bare # of a colour would end the data URI there.
 */
const source = (look: Look, greeting: boolean) => `data:image/svg+xml,${encodeURIComponent(draw(look, greeting))}`

/** The assistant of each level from 1 to 4, at rest and greeting. */
const figures = LOOKS.map(look => ({ idle: source(look, false), greeting: source(look, true) }))

/** Nothing for any other level. */
export function figure(level: number | undefined) {
  // Level 1 is index 0; undefined becomes NaN, which finds no entry, just as 0 and 5 do.
  return figures[Number(level) - 1]
}
