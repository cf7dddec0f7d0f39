import { readFileSync, writeFileSync } from 'node:fs'

/** Edits a generated file. Throws if a text is missing: a new shell may generate its files differently. */
export function edit(file: string) {
  function change(wanted: string | RegExp, rewrite: (content: string) => string) {
    const content = readFileSync(file, 'utf8')
    const isThere = typeof wanted === 'string' ? content.includes(wanted) : content.match(wanted)
    if (!isThere) throw new Error(`${file} holds no ${wanted}`)
    writeFileSync(file, rewrite(content))
    return editor
  }

  const editor = {
    /** Replaces all occurrences. "$&" in the new text stands for the text that was found. */
    replace: (wanted: string | RegExp, text: string) =>
      change(wanted, (content) => content.replaceAll(wanted, text)),

    beforeLast: (wanted: string, text: string) =>
      change(wanted, (content) => {
        const index = content.lastIndexOf(wanted)
        return content.slice(0, index) + text + content.slice(index)
      }),
  }
  return editor
}
