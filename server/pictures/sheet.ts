/** A document of one page with a line of plain text on it. */
export function sheet(line: string) {
  // The line must be ASCII without unpaired parentheses: those would upset the PDF string, and
  // lengths here count characters as bytes.
  const words = `BT /F1 32 Tf 72 720 Td (${line}) Tj ET`
  const parts = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${words.length}>>stream\n${words}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ]
  let text = '%PDF-1.4\n'
  // Each offset is taken before its object is appended; ten digits keep the cross-reference
  // entries at their fixed 20 bytes.
  const places = parts.map((part, at) => {
    const place = text.length
    text += `${at + 1} 0 obj${part}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  return `${text}xref\n0 6\n0000000000 65535 f \n${places.join('')}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${text.length}\n%%EOF`
}
