import { execFileSync } from 'node:child_process'
import { accessSync, constants, existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']
const macApp = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'

/** The browser for the tests: the one of CHROMIUM_PATH, an installed one, or Debian's package. */
export function findChromium(): string {
  const installed = process.env.CHROMIUM_PATH || search()
  if (installed) return installed
  if (!canInstall()) {
    throw new Error('The browser tests need Chromium: install it, or set CHROMIUM_PATH.')
  }
  const install = (...args: string[]) => execFileSync('apt-get', args, { stdio: 'ignore' })
  install('update')
  install('install', '--yes', '--no-install-recommends', 'chromium', 'fonts-liberation')
  return search()!
}

function search() {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const places = [...names.flatMap((name) => folders.map((folder) => join(folder, name))), macApp]
  return places.find(isExecutable)
}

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
