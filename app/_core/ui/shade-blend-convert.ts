/**
 * The parts of a colour: red, green and blue from 0 to 255, and alpha from 0 to 1 if the colour has one.
 */
type Color = [red: number, green: number, blue: number, alpha?: number]

/** Returns whether a colour is written as "rgb(75,147,207)". Hex colours such as "#4b93cf" are shorter. */
const isRgb = (text: string) => text.length > 9

/**
 * Mixes a colour with another one: by default with white, or with black if `part` is negative. "c" as
 * `other` also converts "#4b93cf" to "rgb(75,147,207)", or back. Returns a text that is not a colour
 * unchanged.
 */
export function shadeBlendConvert(text: string, part: number, other?: string): string {
  const target = other && other !== 'c' ? other : part < 0 ? '#000000' : '#ffffff'
  const from = readColor(text)
  const to = readColor(target)
  if (!(Math.abs(part) <= 1) || !from || !to) return text

  const mix = (a: number, b: number) => (b - a) * Math.abs(part) + a
  const [red, green, blue] = [0, 1, 2].map((channel) =>
    Math.round(mix(from[channel]!, to[channel]!)),
  )
  const alphas = [from[3], to[3]].filter((alpha) => alpha !== undefined)
  const alpha = alphas.length === 2 ? mix(alphas[0]!, alphas[1]!) : alphas[0]

  const color: Color = [red!, green!, blue!, alpha]
  const isRgbWanted = other === 'c' ? !isRgb(text) : isRgb(other ?? text)
  return isRgbWanted ? writeRgb(color) : writeHex(color)
}

const toFourDecimals = (value: number) => Math.round(value * 10_000) / 10_000

function readColor(text: string): Color | undefined {
  if (isRgb(text)) {
    const [, red, green, blue, alpha] =
      /^r...(\d+)[^,]*,\s*(\d+)[^,]*,\s*(\d+)[^,]*(?:,([^,]+))?$/.exec(text) ?? []
    return red ? [+red, +green!, +blue!, alpha ? parseFloat(alpha) : undefined] : undefined
  }
  if (!/^#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.test(text)) return undefined
  const digits = text.length < 6 ? text.replace(/[^#]/g, '$&$&') : text
  const [blue, green, red, alpha] = digits
    .match(/\w\w/g)!
    .map((byte) => parseInt(byte, 16))
    .reverse()
  return [red!, green!, blue!, alpha === undefined ? undefined : toFourDecimals(alpha / 255)]
}

const writeRgb = ([red, green, blue, alpha]: Color) =>
  `rgb(${[red, green, blue, ...(alpha === undefined ? [] : [toFourDecimals(alpha)])].join()})`

const writeHex = ([red, green, blue, alpha]: Color) =>
  '#' +
  [...(alpha === undefined ? [] : [Math.round(alpha * 255)]), red, green, blue]
    .map((byte) => byte.toString(16).padStart(2, '0'))
    .join('')
