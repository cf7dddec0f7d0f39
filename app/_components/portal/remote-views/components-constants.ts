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
  /** A page with this status is not shown. The app's own view is shown instead. */
  fallbackStatus: 'DRAFT',
  /** Marks a widget inside the hub's page for the same widget. Loading that page again would never end. */
  ignoreCompile: { dash: 'ignore-compile', camel: 'ignoreCompile' },
  /** The selectors that find a widget in a page. "%" stands for the widget's slug. */
  query: ['cavora-%', '.cavora-%', '[cavora-%]'],
  events: Object.fromEntries(events.map((name) => [name, `event:component:${name}`])),
} as const
