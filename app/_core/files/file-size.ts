import { locale } from '../i18n/dates'

const units = ['Bytes', 'Kb', 'Mb', 'Gb', 'Tb', 'Pb', 'Eb', 'Zb', 'Yb']

/** Formats a number of bytes: "1.50Kb". Returns any other value unchanged. */
export function fileSize(bytes: unknown) {
  if (typeof bytes !== 'number' || !Number.isFinite(bytes)) return bytes
  if (!(bytes >= 1)) return '0 Byte'
  const [digits, exponent] = bytes.toExponential(2).split('e').map(Number)
  const number = (digits! * 10 ** (exponent! % 3)).toLocaleString([locale.value, 'en'], {
    minimumSignificantDigits: 3,
    maximumSignificantDigits: 3,
  })
  return number + units[Math.floor(exponent! / 3)]
}
