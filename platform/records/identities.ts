import { demoSignIn } from './people.ts'

/**
 * What the external identity provider knows about people, by the code that the app gets after they have
 * signed in there.
 */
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
