/** Installs the browser for the tests. As a script of its own, this can run while the app is being built. */
import { installChromium } from '../e2e/chromium.ts'

installChromium()
