import type { HubParticipant } from '../../app/_core/data/records/participant.ts'
import { inDays } from './days.ts'
import { regions } from './hub.ts'
import type { Member } from './members.ts'
import type { Numbered } from './numbered.ts'

/** A participant in the hub, with their courses and networks. */
export type Participant = { record: Numbered<HubParticipant> } & Pick<
  Member,
  'courses' | 'networks'
>

/** Returns a participant id that differs from the profile id, so that tests fail if the app confuses them. */
export const participantId = (personId: number) => 9000 + personId

const firstnames =
  'Paul Elif Jonas Marit Samir Lotte Owen Chiara Bram Yara Pieter Zofia Hugo Nele'.split(' ')
const lastnames =
  'Aerts Baptiste Celik Dubois Evans Fontaine Goossens Hughes Idrissi Jacobs Kowal Lambert Moreau Novak Okafor Peeters Quinten Rossi'.split(
    ' ',
  )
const countries = ['BE', 'NL', 'GB', 'BE', 'FR', 'DE']

/**
 * The types and flags of the first participants in the list, such as "administrator". All others are
 * ordinary.
 */
const particulars: Partial<Numbered<HubParticipant>>[] = [
  { type: 'ADMINISTRATOR', administeredRegions: regions.slice(0, 2) },
  { type: 'LOCAL_ADMINISTRATOR', localAdministrator: true },
  { exclusiveContent: true },
  { blocked: true },
]
const longName = 'Maria-Magdalena van den Broeck d’Oultremont de Wégimont-Vanderschueren'

/**
 * Creates enough participants to fill several pages of a list. They cannot sign in, and appear nowhere else.
 */
export function createParticipants(): Participant[] {
  const invitationDate = inDays(-40)
  const activation = { activationDate: inDays(-38), lastLogin: inDays(-3) }

  return Array.from({ length: 244 }, (_, index) => {
    const id = 100 + index
    const firstname = firstnames[index % firstnames.length]
    const lastname = lastnames[Math.floor(index / firstnames.length)]
    const email = `${firstname}.${lastname}@example.org`.toLowerCase()
    const profile = {
      id,
      name: index === 4 ? longName : `${firstname} ${lastname}`,
      country: countries[index % countries.length],
      contactEmailPrincipal: { value: email },
    }
    const isPending = index % 9 === 5
    const record: Numbered<HubParticipant> = {
      id: participantId(id),
      email,
      type: 'SCHOLAR',
      administeredRegions: [],
      invitationDate,
      ...(!isPending && { ...activation, profile }),
      ...particulars[index],
    }
    const learner = { scholar: true, evaluator: false, administrator: false }
    // The first participant is also enrolled in a closed course, which the hub no longer lists.
    const slugs = index === 0 ? ['first-aid', closedCourse.slug] : isPending ? [] : ['first-aid']
    return {
      record,
      courses: Object.fromEntries(slugs.map((slug) => [slug, learner])),
      networks: {},
    }
  })
}

export const closedCourse = { id: 9, slug: 'lifting', content: { name: 'Lifting without harm' } }
