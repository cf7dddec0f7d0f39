/** The languages that the translation service offers to every hub. */
export const languages = [
  { tag: 'en', language: 'English', flag: 'gb' },
  { tag: 'nl', language: 'Nederlands', flag: 'nl' },
  { tag: 'nl-be', language: 'Nederlands (België)', flag: 'be' },
  { tag: 'fr', language: 'Français', flag: 'fr' },
]
