const events = [
  'error',
  'fallback',
  'fallbackError',
  'fallbackLoaded',
  'fallbackRequested',
  'loaded',
  'requested',
]

export const COMPONENTS_CONSTANTS = {
  /** A page with this status is not to be used yet. */
  fallbackStatus: 'DRAFT',
  /** Marks a widget that stands in its own view, and so must not fetch that again. */
  ignoreCompile: { dash: 'ignore-compile', camel: 'ignoreCompile' },
  /** The ways to name a widget; "%" is its slug. */
  query: ['cavora-%', '.cavora-%', '[cavora-%]'],
  events: Object.fromEntries(events.map((name) => [name, `event:component:${name}`])),
} as const
