import type { Plugin } from 'vite'

/** Stops a build into which a view has got that no screen shows, by an import or by a wide glob. */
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
