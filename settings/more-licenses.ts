import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/**
 * The licence files that Vite does not find: that of the icon set, because the set contains no script, and
 * one with an unusual file name.
 */
const overlooked = ['@fortawesome/fontawesome-free/LICENSE.txt', '@panzoom/panzoom/MIT-License.txt']

/**
 * Adds the licence notices that Vite does not find to a build. They must be part of each copy of the
 * packages.
 */
export const moreLicenses = (): Plugin => ({
  name: 'more-licenses',
  generateBundle() {
    const notices = overlooked.map((file) => readFileSync(`node_modules/${file}`, 'utf8'))
    this.emitFile({ type: 'asset', fileName: 'licenses-more.txt', source: notices.join('\n\n') })
  },
})
