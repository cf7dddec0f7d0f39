/** Attributes that stop phones from autocorrecting a user name or a visible password. */
export const noAutocorrect = {
  autocapitalize: 'none',
  autocorrect: 'off',
  spellcheck: false,
} as const
