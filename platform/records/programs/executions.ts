import type { ProgramLog, ProgramMetadata } from '../../../app/_core/data/records/program.ts'
import { inDays } from '../days.ts'
import { heartRhythmVideo } from '../files.ts'
import type { Values } from './project.ts'
import { programInvitations, projects } from './projects.ts'
import { voiceAnswer } from './voice-answer.ts'

export interface ExecutionRecord {
  token: string
  personId: number
  /** The token of the tenant that offers the programme. The settings of the hub contain the same token. */
  tenant: string
  projectSlug: string
  status: number
  metadata: ProgramMetadata
  visibleIn: string
  updatedAt?: string
  log: ProgramLog[]
  /**
   * Whether the programme starts from the beginning when the user opens it again. This is the case once they
   * have accepted or declined the policy that the programme asks about.
   */
  restartsOnOpen?: boolean
}

const logsOf = (slug: string, values: Values): ProgramLog[] =>
  Object.entries(values).map(([name, value]) => ({
    to: `${slug}::${name}`,
    at: inDays(-1),
    results: value === undefined ? [] : [{ name, value }],
  }))

/**
 * Creates an execution: one person's run through a care programme. Its token consists of the person id and
 * the programme's slug, as in "41-balance".
 */
export const execution = (
  personId: number,
  projectSlug: string,
  { metadata, ...rest }: Partial<ExecutionRecord> = {},
): ExecutionRecord => ({
  token: `${personId}-${projectSlug}`,
  personId,
  tenant: 'ravelinde-care',
  projectSlug,
  status: 1,
  metadata: { group: 'INIT', tenant: 'Ravelinde Care', ...metadata },
  visibleIn: inDays(0),
  log: [],
  ...rest,
})

const forPatient = {
  tenant: 'Ravelinde Home Care',
  participant: 'Home care, Ghent South',
  patientName: 'Maria Peeters',
  patientProfileId: 940,
  primaryColor: '#7A3E8E',
  secondaryColor: '#FFFFFF',
}

const halfReady = { seen: true, skills: undefined, compressions: 2, defibrillator: 1 }

const pending = (personId: number) => [
  execution(personId, 'balance', { visibleIn: inDays(-1) }),
  execution(personId, 'ready', {
    status: 2,
    metadata: { group: 'UPDATED' },
    visibleIn: inDays(-4),
    updatedAt: inDays(-2),
    log: logsOf('ready', halfReady),
  }),
  execution(personId, 'walking', { metadata: forPatient, visibleIn: inDays(-3) }),
  execution(personId, 'research', { metadata: { group: 'POLICY' }, visibleIn: inDays(-5) }),
  execution(personId, 'reminders', {
    status: 2,
    metadata: { group: 'POLICY_ACCEPTED' },
    visibleIn: inDays(-40),
    log: logsOf('reminders', { agrees: true }),
    restartsOnOpen: true,
  }),
]

// prettier-ignore
const earlierAnswers: [slug: string, log: ProgramLog[]][] = Object.entries({
  balance: {
    name: 'N. <night shift>', sleep: 1, hours: 6.5, complaints: ['pain', 'dizzy'], pain: 0, helped: 'A long walk on Sunday.', score: 38, result: undefined,
    dayOff: '2026-01-17T00:00:00', nextShift: '2026-01-19T21:30:00', bedtime: '1970-01-01T08:05:03', roster: 7104, voice: voiceAnswer.id, share: true,
  },
  walking: { metres: 120, film: heartRhythmVideo },
  ready: { ...halfReady, calm: 7 },
}).map(([slug, values]) => [slug, logsOf(slug, values)])

/**
 * The status codes of care programmes that a person has already answered. Most of them are 3, which means
 * finished.
 */
const statuses = [3, 3, 3, 6, 4, 3, 5, 7, 3, 2, 3, 1, 3, 3, 3]

const answered = (personId: number) =>
  Array.from({ length: 45 }, (_, week) => {
    const [slug, log] = earlierAnswers[week % earlierAnswers.length]!
    const status = statuses[week % statuses.length]!
    const visibleIn = inDays(-7 * (week + 1))
    return execution(personId, slug, {
      token: `${personId}-answered-${week + 1}`,
      status,
      // An execution without a group does not appear in the user's list of pending programmes.
      metadata: { ...(slug === 'walking' && forPatient), group: null },
      visibleIn,
      log: status === 6 ? [] : [...log],
    })
  })

/**
 * Creates new data about care programmes for each test. Copies only the top level of each programme, because
 * the functions in it cannot be cloned.
 */
export const createPrograms = (personIds: number[]) => ({
  projects: projects.map((project) => ({ ...project })),
  executions: personIds.flatMap((personId) => [...pending(personId), ...answered(personId)]),
  programInvitations: { ...programInvitations },
})
