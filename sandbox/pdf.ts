/**
 * Builds a PDF by hand as one string: each text becomes a drawing command in the content stream,
 * and the cross-reference table is made from the offsets noted while the objects are appended.
 * Texts are written as four hex digits per UTF-16 unit, 'A' as 0041, which keeps the file ASCII,
 * so string lengths count as bytes.
 */
const hex = (text: string) =>
  [...Array(text.length).keys()].map((at) => text.charCodeAt(at).toString(16).padStart(4, '0')).join('')

/** A document of one page. Its font comes from whoever shows it. */
export function pdf(title: string, lines: string[]) {
  const line = (text: string, size: number, y: number) => `BT /F ${size} Tf 60 ${y} Td <${hex(text)}> Tj ET`
  const content = [line(title, 22, 760), ...lines.map((text, index) => line(text, 13, 715 - index * 26))].join('\n')
  // An object's number is its place here plus one, and references such as `4 0 R` rely on that
  // order.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${content.length}>>stream\n${content}\nendstream`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UTF16-H/DescendantFonts[6 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/DW 1000/FontDescriptor 7 0 R' +
      '/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 4>>>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 4/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880' +
      '/Descent -120/CapHeight 880/StemV 93>>',
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, index) => {
    const place = file.length
    file += `${index + 1} 0 obj${object}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const size = objects.length + 1
  const index = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`
  return `${file}${index}trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`
}
