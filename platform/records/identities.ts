import { demoSignIn } from './people.ts'

/** The people that the external identity provider knows, by the code that it returns to the app. */
export const identities: Record<string, object> = {
  linked: { reference: demoSignIn.username, id: demoSignIn.password, existsonDatabase: true },
  known: { reference: 'ref-42', existsonDatabase: true, contact: 'tomas@example.org' },
  unknown: {
    reference: 'ref-99',
    existsonDatabase: false,
    firstName: 'Mila',
    lastName: 'Okafor',
    mobileCountry: '31',
    email: 'mila@example.org',
  },
}
