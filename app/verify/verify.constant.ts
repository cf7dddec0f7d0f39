declare module '@/_core/kernel/events' {
  interface AppEvents {
    /**
     * The event that changes the logo on the certificate check. Its value is the file id of the issuer's
     * logo, or undefined for the platform's own logo.
     */
    'events:verify:logo': number | undefined
  }
}

export const APP_VERIFY_CONSTANT = { events: { logo: 'events:verify:logo' } } as const
