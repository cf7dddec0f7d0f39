import type { HubParticipant } from '../../app/_core/data/records/participant.ts'
import type { NetworkPermission, NetworkRole } from '../../app/_core/data/records/social-network.ts'
import { inDays } from './days.ts'
import { responders } from './networks.ts'
import type { Numbered } from './numbered.ts'

export interface CourseRole {
  scholar: boolean
  evaluator: boolean
  administrator: boolean
  invitationDate?: string
  /** The date on which the person's access to the course ends. */
  expirationDate?: string
}

/** The current user's role and permissions, which the service sends as a part of the hub's record. */
export interface HubRights {
  role?: { id: number; name: string }
  permissions: string[]
  administrator: boolean
  approved: boolean
  evaluator: boolean
}

type Permission = Omit<NetworkPermission, 'role'> & { role?: Numbered<NetworkRole> }

/** A person's roles and permissions in the hub. */
export interface Member {
  personId: number
  rights: HubRights
  /** The person's roles in courses, by course slug. */
  courses: Record<string, CourseRole>
  /**
   * The person's permissions in each network, by network id. The person has no access to networks that are
   * missing here.
   */
  networks: Record<number, Permission>
  /**
   * What the managers of the hub see about this person, such as the date of the last sign-in. Undefined for
   * people who joined today.
   */
  managedFields?: Partial<Numbered<HubParticipant>>
}

const learner: CourseRole = { scholar: true, evaluator: false, administrator: false }
const evaluator: CourseRole = { scholar: false, evaluator: true, administrator: false }
const writer: Permission = { readOnly: false, moderator: false }
const moderator: Permission = { readOnly: false, moderator: true }

const rights: HubRights = {
  permissions: [],
  administrator: false,
  approved: true,
  evaluator: false,
}

const since = (days: number, daysAway: number) => ({
  invitationDate: inDays(-days - 2),
  activationDate: inDays(-days),
  lastLogin: inDays(-daysAway),
})

export const visitor: Member = {
  personId: 0,
  rights: { ...rights, approved: false },
  courses: {},
  networks: {},
}

export const createMembers = (): Member[] => [
  {
    personId: 41,
    managedFields: since(118, 1),
    rights,
    courses: {
      'first-aid': learner,
      'medication-safety': { ...learner, expirationDate: inDays(9) },
      'last-phase': { ...learner, scholar: false, invitationDate: inDays(-2) },
      'clean-hands': { ...learner, expirationDate: inDays(-3) },
    },
    networks: {
      31: writer,
      32: { ...writer, readOnly: true },
      33: { ...writer, role: responders },
    },
  },
  {
    personId: 42,
    managedFields: { ...since(410, 2), exclusiveContent: true },
    rights: { ...rights, evaluator: true },
    courses: { 'first-aid': evaluator },
    networks: { 31: writer, 33: moderator },
  },
  {
    personId: 43,
    managedFields: since(730, 1),
    rights: {
      role: { id: 1, name: 'Administrator' },
      permissions: ['HUB_PARTICIPANT', 'COURSE_PARTICIPANT', 'HUB_CONTENT', 'COURSE_CONTENT'],
      administrator: true,
      approved: true,
      evaluator: false,
    },
    courses: {},
    networks: { 31: moderator },
  },
  {
    personId: 44,
    managedFields: { ...since(260, 4), type: 'LOCAL_ADMINISTRATOR', localAdministrator: true },
    rights: { ...rights, role: { id: 2, name: 'Coach' }, permissions: ['HUB_PARTICIPANT'] },
    courses: { 'living-with-dementia': evaluator, 'last-phase': learner },
    networks: { 31: writer, 32: moderator },
  },
  {
    personId: 45,
    managedFields: since(35, 12),
    rights,
    courses: { 'living-with-dementia': learner },
    networks: { 31: writer },
  },
  {
    personId: 46,
    managedFields: { invitationDate: inDays(-5) },
    rights: { ...rights, approved: false },
    courses: {},
    networks: {},
  },
]
