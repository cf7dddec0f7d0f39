declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** The file id of the issuer's logo. Undefined restores the platform's own logo. */
    'events:verify:logo': number | undefined
  }
}

export const APP_VERIFY_CONSTANT = { events: { logo: 'events:verify:logo' } } as const
