declare module '../kernel/events' {
  interface AppEvents {
    /** Announced when the user has completed a care programme. */
    'program-completed': void
    /** Announced when the user's pending care programmes may have changed, so that views reload them. */
    'program-service-change': void
    /**
     * Announced when the user wants to answer a care programme in another language. The value is the tag of
     * that language, such as "nl".
     */
    'program-change-language': string
    /**
     * Announced when the user returns to an earlier step of a care programme. The value is the id of that
     * step (chain).
     */
    'program-prev-chain': string
    /**
     * Announced when the number of pending care programmes has been loaded after a sign-in. The value is this
     * number.
     */
    'programs-count-list': number
  }
}

/** The version of the code that runs care programmes. */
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
  /** The value of a care programme's variable if no answer is stored for it. */
  defaultValueVariable: undefined,
  filters: { active: 'ACTIVE', policies: 'POLICIES', answered: 'ANSWERED' },
  /** The groups of programmes that the list shows for each filter, in this order. */
  filterMetadataGroups: {
    ACTIVE: ['POLICY', 'UPDATED', 'INIT'],
    POLICIES: ['POLICY_ACCEPTED', 'POLICY_NOT_ACCEPTED'],
  },
  errors: { programStatusFinished: 'PROGRAM_STATUS_FINISHED', chainNotFound: 'CHAIN_NOT_FOUND' },
} as const

/** Maps the names of a care programme's statuses to their codes, and the codes to translation keys. */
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
