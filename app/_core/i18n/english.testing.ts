import { loadEnglish } from './english'

// Load the texts first, as the app does before it shows anything.
await loadEnglish()
