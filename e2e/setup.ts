import { existsSync } from 'node:fs'
import { installChromium } from './chromium.ts'

/** Before the first worker starts, since only one can install the browser. */
export default function setUp() {
  if (!existsSync('dist/demo')) throw new Error('There is no build yet: npm run build:demo')
  installChromium()
}
