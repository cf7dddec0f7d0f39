import { demoSignIn } from './people.ts'

/** People as the outside identity provider knows them, by the code of its answer. */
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
