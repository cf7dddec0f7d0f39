/** Brings the browser of the tests while the app is being built, and not only when they begin. */
import { installChromium } from '../e2e/chromium.ts'

installChromium()
