const includedIcons = new Set(__OWN_ICONS__)

/**
 * Loads the complete icon set if a text names an icon that the build does not include. Hubs name icons
 * by class, such as "fa fa-flag".
 */
export function fetchIconsOf(text?: string | null) {
  const names = text?.match(/\bfa-[\w-]+/g) ?? []
  if (names.every((name) => includedIcons.has(name))) return
  void import('../../../styles/icons.css').catch(() => undefined)
}
