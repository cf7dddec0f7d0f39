export interface Person {
  id: number
  firstname: string
  lastname: string
  name: string
  fullName: string
  /** The file id of the person's portrait. */
  avatar?: number
  cover?: number
  gender?: 'FEMALE' | 'MALE' | 'OTHER'
  birthday?: string
  country: string
  timezone?: string
  defaultLanguage: string
  biography?: string
  contactEmailPrincipal: { value: string }
}

const person = (
  id: number,
  [firstname, lastname]: [string, string],
  gender: Person['gender'],
  birthday: string,
  biography?: string,
): Person => ({
  id,
  firstname,
  lastname,
  name: `${firstname} ${lastname}`,
  fullName: `${firstname} ${lastname}`,
  avatar: 5000 + id,
  gender,
  birthday: `${birthday}T00:00:00Z`,
  country: 'BE',
  timezone: 'Europe/Brussels',
  defaultLanguage: 'en',
  biography,
  contactEmailPrincipal: { value: `${firstname.toLowerCase()}@example.org` },
})

export const people: Person[] = [
  // Noor, the demo user, has no time zone, so that tests have a member with an incomplete profile.
  { ...person(41, ['Noor', 'Claessens'], 'FEMALE', '1991-04-12'), timezone: undefined },
  person(
    42,
    ['Tomas', 'Verhulst'],
    'MALE',
    '1979-11-02',
    'Emergency nurse for eighteen years. Teaches first aid and reads every exam himself.',
  ),
  person(
    43,
    ['Amira', 'Benhaddou'],
    'FEMALE',
    '1985-07-23',
    'Runs the academy desk. Ask her anything about enrolments.',
  ),
  person(
    44,
    ['Ingrid', 'Maesen'],
    'FEMALE',
    '1968-01-30',
    'Dementia coach. Believes that music opens more doors than keys do.',
  ),
  person(
    45,
    ['Lucas', 'Dewinter'],
    'MALE',
    '1994-09-08',
    'Physiotherapist in home care, always on a bicycle.',
  ),
  person(
    46,
    ['Joseph', 'Okonda'],
    'MALE',
    '1988-03-17',
    'Care assistant on the night shift and father of twins, so awake either way.',
  ),
]

/**
 * The user name and password of Noor, the demo user. The development server shows them to developers. All
 * other people have the same password.
 */
export const demoSignIn = { username: 'noor@example.org', password: 'ravelinde' }

export interface Account {
  personId: number
  username: string
  password: string
}

export const accounts: Account[] = people.map(({ id, contactEmailPrincipal }) => ({
  personId: id,
  username: contactEmailPrincipal.value,
  password: demoSignIn.password,
}))
