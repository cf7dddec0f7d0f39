declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** The file id of the issuer's logo; none brings back the platform's own. */
    'events:verify:logo': number | undefined
  }
}

export const APP_VERIFY_CONSTANT = { events: { logo: 'events:verify:logo' } } as const
