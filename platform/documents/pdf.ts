/** A line of text in a PDF. Its position is measured in points from the upper left corner of the page. */
export interface Line {
  text: string
  x: number
  y: number
  size: number
  isBold?: boolean
  /** The colour of the text, such as "#1D486C". */
  color?: string
}

export interface Box {
  x: number
  y: number
  width: number
  height: number
  color: string
}

/** The size of an A4 page in landscape format, in points. */
export const paper = { width: 842, height: 595 }

/** Creates a PDF with a single page. Draws the coloured boxes first, and the text on top of them. */
export function createPdf(boxes: Box[], lines: Line[]): Uint8Array<ArrayBuffer> {
  const drawing = [...boxes.map(drawBox), ...lines.map(drawLine)].join('\n')
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`
  return join([
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${paper.width} ${paper.height}] /Contents 4 0 R
      /Resources << /Font << /Plain 5 0 R /Bold 6 0 R >> >> >>`,
    `<< /Length ${drawing.length} >>\nstream\n${drawing}\nendstream`,
    font('Helvetica'),
    font('Helvetica-Bold'),
  ])
}

/**
 * Joins the objects of a PDF to a file. The format requires a table at the end with the position of each
 * object.
 */
function join(objects: string[]) {
  let file = '%PDF-1.4\n'
  const starts = objects.map((object, index) => {
    const start = file.length
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
    return `${String(start).padStart(10, '0')} 00000 n \n`
  })
  const count = objects.length + 1
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${starts.join('')}`
  const end = `trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
  return new Uint8Array(Buffer.from(file + table + end, 'latin1'))
}

const drawBox = ({ x, y, width, height, color }: Box) =>
  `${paint(color)} ${x} ${paper.height - y - height} ${width} ${height} re f`

function drawLine({ text, x, y, size, isBold, color = '#22313F' }: Line) {
  const font = isBold ? 'Bold' : 'Plain'
  const place = `${x} ${paper.height - y} Td`
  return `BT ${paint(color)} /${font} ${size} Tf ${place} (${encode(text)}) Tj ET`
}

const paint = (color: string) =>
  `${[1, 3, 5].map((at) => (parseInt(color.slice(at, at + 2), 16) / 255).toFixed(3)).join(' ')} rg`

/**
 * Encodes a text for the standard PDF fonts. These contain only western European letters, so others lose
 * their accents: "ő" becomes "o".
 */
const encode = (text: string) =>
  text
    .replace(/[^\0-\xFF]/g, (sign) => sign.normalize('NFD').replace(/[^\0-\xFF]/g, ''))
    .replace(/[\\()]/g, '\\$&')
