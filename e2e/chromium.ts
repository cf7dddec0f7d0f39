import { execFileSync } from 'node:child_process'
import { accessSync, constants, existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from '@playwright/test'

/**
 * The command and Debian package of Chromium's headless shell: a browser without windows, in which the tests
 * take half as long as in the full browser.
 */
const headlessShell = 'chromium-headless-shell'
const names = [
  headlessShell,
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]
const macApp = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'

/**
 * Returns the path of the browser for the tests: CHROMIUM_PATH if it is set, otherwise the first Chromium or
 * Chrome that is installed.
 */
export function findChromium(): string {
  const places = [...names.flatMap(placesOf), macApp, chromium.executablePath()]
  const found = process.env.CHROMIUM_PATH || places.find(isExecutable)
  if (found) return found
  throw new Error(
    'The browser tests and the icons need Chromium: install it, or set CHROMIUM_PATH.',
  )
}

/**
 * Installs the headless shell of Chromium if the tests run on Debian as root. Elsewhere, the tests use any
 * Chromium that is installed.
 */
export function installChromium() {
  if (process.env.CHROMIUM_PATH || placesOf(headlessShell).some(isExecutable) || !canInstall())
    return
  // Write to the standard error, because `npm test` shows the standard output of a step only once the step
  // has ended.
  console.error('Installing Chromium for the browser tests. CHROMIUM_PATH can name another one.')
  const install = (...args: string[]) => execFileSync('apt-get', args, { stdio: 'ignore' })
  try {
    install('update')
    install('install', '--yes', '--no-install-recommends', headlessShell, 'fonts-liberation')
  } catch {
    findChromium()
  }
}

const placesOf = (name: string) =>
  (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name))

function isExecutable(path: string) {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

function canInstall() {
  const system = '/etc/os-release'
  return (
    process.getuid?.() === 0 &&
    existsSync(system) &&
    /^ID=debian$/m.test(readFileSync(system, 'utf8'))
  )
}
