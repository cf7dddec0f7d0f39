declare module '../kernel/events' {
  interface AppEvents {
    /** The user has completed a care programme. */
    'program-completed': void
    /** The pending programmes may have changed. */
    'program-service-change': void
    /** The tag of the language in which the user wants to answer. */
    'program-change-language': string
    /** The id of the chain to go back to. */
    'program-prev-chain': string
    /** How many programmes wait for the user who has just signed in. */
    'programs-count-list': number
  }
}

/** The version of the care-programme core. */
export const PULSARO_CORE = { version: '1.27.0' }

export const PROGRAM_GROUPS = {
  policy: 'POLICY',
  init: 'INIT',
  updated: 'UPDATED',
  policyAccepted: 'POLICY_ACCEPTED',
  policyNotAccepted: 'POLICY_NOT_ACCEPTED',
} as const

export const PROGRAMS_CONSTANTS = {
  programChangeLanguageEvent: 'program-change-language',
  programPrevChainEvent: 'program-prev-chain',
  programNextChainEvent: 'program-next-chain',
  programCompleted: 'program-completed',
  programServiceChange: 'program-service-change',
  projectCanNotBeUpdated: 'project-can-not-be-updated',
  /** The value of a variable that has none in the log. */
  defaultValueVariable: undefined,
  filters: { active: 'ACTIVE', policies: 'POLICIES', answered: 'ANSWERED' },
  /** The groups under each filter, in the order in which they are listed. */
  filterMetadataGroups: {
    ACTIVE: ['POLICY', 'UPDATED', 'INIT'],
    POLICIES: ['POLICY_ACCEPTED', 'POLICY_NOT_ACCEPTED'],
  },
  errors: { programStatusFinished: 'PROGRAM_STATUS_FINISHED', chainNotFound: 'CHAIN_NOT_FOUND' },
} as const

/** Maps the names of the statuses to their codes, and the codes to translation keys. */
export const PROGRAM_STATUSES = {
  init: 1,
  updated: 2,
  finished: 3,
  canceled: 4,
  paused: 5,
  notExecuted: 6,
  notApplicable: 7,
  1: 'PROGRAM.INIT',
  2: 'PROGRAM.UPDATED',
  3: 'PROGRAM.FINISHED',
  4: 'PROGRAM.CANCELED',
  5: 'PROGRAM.PAUSED',
  6: 'PROGRAM.NOT_EXECUTED',
  7: 'PROGRAM.NOT_APPLICABLE',
} as const
