import { installChromium } from './chromium.ts'

/** Before the first worker starts, since only one can install the browser. */
export default () => void installChromium()
