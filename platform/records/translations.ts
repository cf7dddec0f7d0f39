import dutch from './dutch.json' with { type: 'json' }
import french from './french.json' with { type: 'json' }

const belgianDutch = {
  ...dutch,
  'AUT.RECOVER_PASSWORD.FIELDS.USERNAME.LABEL': 'E-mailadres of gsm-nummer',
  'AUT.SIGN_UP.FIELDS.MOBILE_NUMBER.ERROR.CHECK_TELEPHONE': 'Dit gsm-nummer is al in gebruik',
  'AUT.SIGN_UP.FIELDS.MOBILE_NUMBER.ERROR.REQUIRED': 'Vul je gsm-nummer in',
  'AUT.SIGN_UP.FIELDS.MOBILE_PHONE.LABEL': 'Gsm-nummer',
  'GENERAL.VALIDATION.INVALID_MOBILE_NUMBER': 'Dit gsm-nummer is niet geldig',
  'GENERAL.VALIDATION.PHONE_NUMBER_EXIST': 'Dit gsm-nummer is al in gebruik',
  'SETTINGS.PREFERENCES.PROFILE.CONTACTS.TYPE.MOBILE': 'Gsm',
  'WEBINAR.SETTINGS.NOTIFICATION.BEFORE_START': 'Verwittig me voor het begint',
  'WEBINAR.SETTINGS.NOTIFICATION.ONE_DAY_BEFORE': 'Verwittig me een dag vooraf',
  'WEBINAR.SETTINGS.NOTIFICATION.WHEN_START': 'Verwittig me als het begint',
}

/**
 * The translations of the app's texts, by the end of the file's URL: a language tag such as "nl", followed by
 * the customisation key if a hub has texts of its own. Missing texts are shown in English.
 */
export const translations: Record<string, Record<string, string>> = {
  en: {},
  fr: french,
  nl: dutch,
  'nl-be': belgianDutch,
  // These texts replace the app's own ones in a hub whose setting CUSTOM_TRANSLATION_KEY is "ravelinde".
  'en/ravelinde': { COURSES: 'Trainings', GO_TO_CLASSROOM: 'Go to Training' },
  'nl/ravelinde': { ...dutch, COURSES: 'Opleidingen', GO_TO_CLASSROOM: 'Naar de opleiding' },
}
