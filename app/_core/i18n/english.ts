import texts from './english.json'

/**
 * The built-in texts: what stands in no other table is read here. These are the texts of the app's
 * own screens; the rest follows once the first screen stands.
 */
export const I18NEN: Record<string, string> = { ...texts }
