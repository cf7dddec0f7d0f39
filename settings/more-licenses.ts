import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/** Vite overlooks the icons because they are no script, and the other package because of its file's name. */
const overlooked = ['@fortawesome/fontawesome-free/LICENSE.txt', '@panzoom/panzoom/MIT-License.txt']

/** Adds the licence notices that Vite overlooks to a build. Each copy of the packages must include them. */
export const moreLicenses = (): Plugin => ({
  name: 'more-licenses',
  generateBundle() {
    const notices = overlooked.map((file) => readFileSync(`node_modules/${file}`, 'utf8'))
    this.emitFile({ type: 'asset', fileName: 'licenses-more.txt', source: notices.join('\n\n') })
  },
})
