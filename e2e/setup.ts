import { existsSync } from 'node:fs'
import { installChromium } from './chromium.ts'

/** Installs the browser before the workers start, because only one process can install it at a time. */
export default function setUp() {
  if (!existsSync('dist/demo')) throw new Error('There is no build yet: npm run build:demo')
  installChromium()
}
