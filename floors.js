/**
 * The folders of `app/_core`, from the lowest level to the highest. The linter lets a folder import only from
 * folders that are listed before it, except for types. The shared widgets (`app/_components`) are above the
 * core, and the features are above those.
 */
export const floors = [
  'kernel', // what everything else needs: services, events, the shared scope, lifetimes, storage
  'config', // the settings of a build, and the hub or course that it serves
  'reports', // error reports and page views
  'session', // the token, its storage, its events and its lifetime
  'utilities', // small helper functions
  'http', // the HTTP client, and the URLs of stored files
  'data', // the models that request records from the services, and the types of these records
  'profile', // the user's profile
  'i18n', // translated texts, and the current language
  'dates',
  'countries',
  'countdown',
  'drafts', // text that was typed but not sent
  'expression', // the expressions in a hub's pages and in care programmes
  'captcha',
  'device', // access to the phone, such as its clipboard, sound and push messages
  'navigation', // the router, its history and the rules of who may open what
  'ui', // everything around and above the screens: dialogs, banners, menus
  'programs', // the user's pending care programmes, and how to open one
  'forms',
  'paged-list',
  'files', // choosing, uploading and storing files
  'markup', // rich texts and the pages of a hub
  'network', // the hub's networks, and the user's permissions in each
  '_components', // the widgets that the core itself needs
  'tenant', // the hub and its courses, loaded at the start and after a change of language
  'notifications', // push messages
  'realtime', // the connection to the message broker, and the server's notifications
  'chat', // conversations and their messages
  'idle',
  'authentication', // the sign-in screens, and the code that connects the session to the app
  'settings', // what a member changes of their profile and preferences
]
