/** For what is no prose: phones would correct a user name or a password that can be read. */
export const plainTyping = {
  autocapitalize: 'none',
  autocorrect: 'off',
  spellcheck: false,
} as const
