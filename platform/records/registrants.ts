import type {
  RegistrantChoices,
  WebinarRegistrationField,
} from '../../app/_core/data/records/webinar.ts'

export interface RegistrantRecord extends RegistrantChoices {
  token: string
  /** The id of the person who has registered. Undefined for a visitor, who has registered with a form. */
  personId?: number
  firstname: string
  lastname: string
  email?: string
  metadata?: unknown
}

/** Returns the default settings of a person who has registered for a webinar. */
export const defaultChoices = () => ({
  notification: { beforeStart: true, oneDayBefore: false, whenStart: false },
  settings: { showOnRegistrantList: true },
})

const firstnames = ['Els', 'Karim', 'Greet', 'Pavel', 'Sanne', 'Bram', 'Fatou', 'Wim', 'Lotte']
const lastnames = ['Peeters', 'Aydin', 'De Smet', 'Novak', 'Jacobs']

/**
 * Creates many people who have registered for a webinar, each with only a name. Every tenth one is hidden in
 * the list.
 */
export const crowd = (length: number): RegistrantRecord[] =>
  Array.from({ length }, (_, index) => ({
    token: `registrant-${2000 + index}`,
    personId: 2000 + index,
    firstname: firstnames[index % firstnames.length]!,
    lastname: lastnames[index % lastnames.length]!,
    ...defaultChoices(),
    settings: { showOnRegistrantList: index % 10 !== 9 },
  }))

export const registrationFields: WebinarRegistrationField[] = [
  {
    name: 'colleague',
    label: 'Do you work in one of our homes?',
    placeholder: 'Choose',
    required: true,
    values: [
      { label: 'Yes', value: true },
      { label: 'No', value: false },
    ],
    fields: [
      {
        type: 'text',
        name: 'Number of your badge',
        field: 'metadata.badge.number',
        required: true,
        pattern: '\\d{4}',
        help: 'Four digits, under your picture.',
        condition: 'vm.fields[4].value === true',
      },
    ],
  },
  { name: 'profession', label: 'Profession', values: ['Nurse', 'Care assistant', 'Other'] },
  { name: 'case', label: 'A case for the panel', help: 'Leave out the name of the resident.' },
]
