import { readFileSync, writeFileSync } from 'node:fs'

/** Changes a generated file. What is not found stops all: a new shell may write its files otherwise. */
export function edit(file: string) {
  function change(wanted: string | RegExp, rewrite: (content: string) => string) {
    const content = readFileSync(file, 'utf8')
    const isThere = typeof wanted === 'string' ? content.includes(wanted) : content.match(wanted)
    if (!isThere) throw new Error(`${file} holds no ${wanted}`)
    writeFileSync(file, rewrite(content))
    return editor
  }

  const editor = {
    /** Everywhere; "$&" stands for what was found. */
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
