const units = ['Bytes', 'Kb', 'Mb', 'Gb', 'Tb', 'Pb', 'Eb', 'Zb', 'Yb']

/** A number of bytes as one reads it: "1.50Kb". */
export function fileSize(bytes: number): string {
  if (!(bytes >= 1)) return '0 Byte'
  const [digits, exponent] = bytes.toExponential(2).split('e').map(Number)
  return (digits! * 10 ** (exponent! % 3)).toPrecision(3) + units[Math.floor(exponent! / 3)]
}
