/** The professional backgrounds of people who evaluate exams, by person id. */
export const evaluatorProfiles: Record<
  number,
  {
    /**
     * A list, since a person can have several: person 42 has two.
     */
    specialties: { specialty: string }[]
    /**
     * Text in spite of its name, because it contains letters and dashes.
     */
    licenses: { number: string }[]
    education: { value: string }[]
    works: { value: string }[]
  }
> = {
  42: {
    specialties: [{ specialty: 'Emergency care' }, { specialty: 'Resuscitation' }],
    licenses: [{ number: 'BE-410-7732' }],
    education: [
      { value: 'Nursing, Oudmere' },
      { value: 'Instructor of the resuscitation council' },
    ],
    works: [{ value: 'Emergency ward, Sint-Jozef' }],
  },
  44: {
    specialties: [{ specialty: 'Dementia care' }],
    licenses: [{ number: 'BE-190-1187' }],
    education: [{ value: 'Nursing, Ravelinde' }, { value: 'Music therapy' }],
    works: [{ value: 'Home Lindehof' }, { value: 'Dementia circle of the academy' }],
  },
}

/**
 * Creates a guest's profile, enabled by default. `more` is spread last, so `enabled: false` for
 * guest 62 replaces the default. Because `more` is a plain `object`, the compiler does not check
 * its field names, and the return type, which `guestEvaluators` reuses, does not list additions
 * such as `biography` or `works`. Code that reads them needs a wider type and must expect them to
 * be absent, as for guest 64.
 */
const guest = (id: number, name: string, country: string, more: object = {}) => ({
  id,
  name,
  country,
  enabled: true,
  ...more,
})

/** The profiles of evaluators who are not members of the hub, by the slug of their course. */
export const guestEvaluators: Record<string, ReturnType<typeof guest>[]> = {
  'first-aid': [
    guest(61, 'Helen Marsh', 'GB', {
      biography:
        'Rode the ambulances of three cities before she began to teach. She has seen what the first five minutes decide, and asks about little else in her exams.',
      works: [{ value: 'Two hands, https://example.org/hands <script>alert(1)</script>' }],
    }),
    guest(62, 'Karel Smets', 'BE', { enabled: false }),
    guest(63, 'Odile Renard', 'FR', { biography: 'Nurse in a burns centre.' }),
    guest(64, 'Wim de Groot', 'NL'),
    guest(65, 'Sabine Keller', 'DE'),
  ],
}
