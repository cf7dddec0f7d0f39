/**
 * The map of `app/_core`, from the lowest floor to the highest. A folder imports only from those that
 * stand before it here, types aside; the linter sees to that. Above the core stand the shared widgets
 * (`app/_components`), and above those the features.
 */
export const floors = [
  'kernel', // services, events, the shared scope, lifetimes, storage
  'config', // what a build is given
  'reports', // error reports and page views
  'session', // the token, its storage, its events and its lifetime
  'utilities', // small helpers, for `common.ts`
  'http', // the client and the steps of its chain; addresses of files
  'data', // models and resources of the services, and the types of their records
  'profile', // who the user is
  'i18n', // texts, and the language that they are in
  'dates',
  'countries',
  'countdown',
  'drafts', // what was typed and not sent
  'expression', // the language of hub pages and programmes
  'captcha',
  'device', // the phone's plug-ins
  'navigation', // the router, its history and the rules of who may open what
  'ui', // what lies over and around the screens: boxes, banners, dialogs, menus
  'programs', // the care programmes that wait for the user, and the way into one
  'forms',
  'paged-list',
  'files', // choosing, uploading and keeping them
  'markup', // rich texts and the pages of a hub
  'network', // the hub's networks, and what the user may do in each
  '_components', // widgets of the core
  'tenant', // the hub and its courses, read at the start and for each language
  'notifications', // push messages
  'realtime', // the connection to the broker, and the server's notices
  'chat', // conversations and their messages
  'idle',
  'authentication', // the sign-in screens, and what joins the session to the app
  'settings', // what a member changes of their profile and preferences
]
