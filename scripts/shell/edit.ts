import { readFileSync, writeFileSync } from 'node:fs'

/**
 * Edits a file of a generated native project. Throws if the text to replace is missing, because a new version
 * of Capacitor may generate the file differently.
 */
export function edit(file: string) {
  function change(wanted: string | RegExp, rewrite: (content: string) => string) {
    const content = readFileSync(file, 'utf8')
    const isThere = typeof wanted === 'string' ? content.includes(wanted) : content.match(wanted)
    if (!isThere) throw new Error(`${file} holds no ${wanted}`)
    writeFileSync(file, rewrite(content))
    return editor
  }

  const editor = {
    /** Replaces all occurrences of a text. "$&" in the new text stands for the text that was found. */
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
