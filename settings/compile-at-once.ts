import type { Plugin } from 'vite'

/**
 * A web view compiles a function when it is first called, and the page waits for it. Told that most of
 * a file runs at once, Android's compiles all of it on another core, while the file comes in.
 */
export const compileAtOnce = (names: string[]): Plugin => ({
  name: 'compile-at-once',
  generateBundle: {
    // It counts only as the first line.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== 'chunk' || !names.includes(file.name)) continue
        file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      }
    },
  },
})
