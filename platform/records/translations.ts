const dutch = {
  'AUT.LOG_IN.TITLE': 'Aanmelden',
  'AUT.LOG_IN.FIELDS.USERNAME.LABEL': 'E-mailadres OF telefoonnummer',
  'AUT.LOG_IN.FIELDS.PASSWORD.LABEL': 'Wachtwoord',
  'AUT.LOG_IN.ACTIONS.FORGOT_PASSWORD': 'Wachtwoord vergeten?',
  BACK: 'Terug',
  CHAT: 'Chat',
  COURSES: 'Cursussen',
  DASHBOARD: 'Overzicht',
  EVENTS: 'Evenementen',
  FEATURES: 'Wat je leert',
  GO_TO_CLASSROOM: 'Naar de les',
  HOME: 'Start',
  LEARN_MORE: 'Meer weten',
  LIBRARY: 'Bibliotheek',
  LOGIN: 'Aanmelden',
  NEWS: 'Nieuws',
  READ_MORE: 'Lees meer',
  SEARCH: 'Zoeken',
  SETTINGS: 'Instellingen',
  WELCOME: 'Welkom',
}

/** Texts by language tag and key. Each table goes out laid over the English one. */
export const translations: Record<string, Record<string, string>> = {
  en: {},
  nl: dutch,
  'nl-be': dutch,
}
