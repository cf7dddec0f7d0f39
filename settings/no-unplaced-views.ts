import type { Plugin } from 'vite'

/** Fails a build that contains a view which no screen shows, due to an import or a wide glob. */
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
