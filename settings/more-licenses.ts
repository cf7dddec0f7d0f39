import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** The icons are no script, and the other has a name of its own. */
const overlooked = ['@fortawesome/fontawesome-free/LICENSE.txt', '@panzoom/panzoom/MIT-License.txt']

/** Packages ask for their notices in every copy. A build gets here those that Vite does not find by itself. */
export const moreLicenses = (): Plugin => ({
  name: 'more-licenses',
  generateBundle() {
    const notices = overlooked.map((file) => readFileSync(`node_modules/${file}`, 'utf8'))
    this.emitFile({ type: 'asset', fileName: 'licenses-more.txt', source: notices.join('\n\n') })
  },
})
