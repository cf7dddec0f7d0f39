import { loadEnglish } from './english'

// Load the English texts before the tests run, as the app does before it shows anything.
await loadEnglish()
