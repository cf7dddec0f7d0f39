/**
 * Installs the browser for the tests. This is a script of its own, so that it can run while the app is being
 * built.
 */
import { installChromium } from '../e2e/chromium.ts'

installChromium()
