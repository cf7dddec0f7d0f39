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
  /** The status of a hub's page that is not published yet. The app's own view is shown in its place. */
  fallbackStatus: 'DRAFT',
  /**
   * A hub can replace a widget with a page. If that page contains the same widget, it gets this attribute and
   * shows the app's own view, because loading the page again within itself would never end.
   */
  ignoreCompile: { dash: 'ignore-compile', camel: 'ignoreCompile' },
  /** The selectors that find a widget in a page. "%" stands for the widget's slug. */
  query: ['cavora-%', '.cavora-%', '[cavora-%]'],
  events: Object.fromEntries(events.map((name) => [name, `event:component:${name}`])),
} as const
