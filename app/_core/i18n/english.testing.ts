import { loadEnglish } from './english'

// As in the app, the texts are there before anything is shown.
await loadEnglish()
