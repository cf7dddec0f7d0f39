const own = new Set(__OWN_ICONS__)

/** Hubs name icons by class, such as "fa fa-flag". The whole set comes when one is not the app's own. */
export function fetchIconsOf(text?: string | null) {
  const names = text?.match(/\bfa-[\w-]+/g) ?? []
  if (names.every((name) => own.has(name))) return
  void import('../../../styles/icons.css').catch(() => undefined)
}
