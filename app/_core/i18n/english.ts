/** The built-in texts: what stands in no other table is read here. */
export const I18NEN: Record<string, string> = {}
