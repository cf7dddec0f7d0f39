import type { Plugin } from 'vite'

/**
 * Makes a build fail if it contains a view that no screen uses. This happens if a file imports the view, or
 * if the pattern of an `import.meta.glob` matches it.
 */
export const noUnplacedViews = (): Plugin => ({
  name: 'no-unplaced-views',
  apply: 'build',
  enforce: 'pre',
  load: {
    filter: { id: /\.unplaced\.[^/]+$/ },
    handler(file) {
      this.error(`${file} belongs in no build. A view that gets a place loses the ".unplaced".`)
    },
  },
})
