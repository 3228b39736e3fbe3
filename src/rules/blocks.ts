/** These stand in a line of text; every other tag begins a block. */
const LINE = /^(span|strong|b|ins|em|i|u|a|s|sub|sup|code|font|del|strike|mark|small|label|img|br|wbr|col|source|track|input|embed|param)$/i

/** The blocks of a text to the letter. A tag that nobody closes takes the rest. */
export function blocksOf(html: string) {
  const blocks: string[] = []
  let start = 0
  let depth = 0

  function cut(end: number) {
    const block = html.slice(start, end)
    // spaces between blocks belong to the one before
    if (block.trim() || !blocks.length) blocks.push(...block ? [block] : [])
    else blocks[blocks.length - 1] += block
    start = end
  }

  for (const { 0: tag, 1: closes, 2: name, index = 0 } of html.matchAll(/<(\/?)([a-z][\w:-]*)[^>]*>/gi)) {
    if (LINE.test(name)) continue
    const single = name.toLowerCase() === 'hr'
    if (!closes && !depth) cut(index)
    if (!closes && !single) depth++
    if (closes && depth) depth--
    if (!depth && (closes || single)) cut(index + tag.length)
  }
  cut(html.length)
  return blocks
}
