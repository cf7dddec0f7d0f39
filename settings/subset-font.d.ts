declare module 'subset-font' {
  /** Returns the font with only the characters that the text contains. */
  export default function subsetFont(
    font: Buffer,
    text: string,
    options: { targetFormat: 'woff2' },
  ): Promise<Buffer>
}
