/*
 * Describes the demo hub itself: its texts and pictures, its settings, regions and languages. The
 * English texts in hub.content are the full set, and hubContents holds partial translations of
 * them: French has a title and subtitle, while Dutch adds the description and the support line.
 * Neither translates the name or the footer. The translations take their type from hub.content, so
 * a renamed key there makes the old name in a translation a compile error.
 */
import type { Hub } from '../../app/_core/tenant/hub.ts'
import type { Setting } from '../../app/_core/tenant/settings.ts'
import { pictures, tall } from './pictures.ts'

/**
 * Checked with satisfies rather than annotated as Hub, so the object keeps its own exact shape.
 * Partial<typeof hub.content> relies on that: it lists just the keys that are written here.
 */
export const hub = {
  id: 7,
  slug: 'demo',
  country: 'be',
  legalName: 'Ravelinde Academy vzw',
  content: {
    name: 'Ravelinde Academy',
    title: 'Learning that reaches the bedside',
    subtitle: 'Short courses and good company for everyone who cares for people',
    description:
      'Nurses, care assistants and therapists of forty homes and wards learn here, in the ten ' +
      'minutes between two rounds. Every course is written and taught by people who do the work.',
    support: 'Questions? The academy desk answers on working days from 8 to 18: desk@example.org',
    footerContent: 'Ravelinde Academy, Lindelaan 12, Oudmere. See https://example.org/ravelinde.',
  },
  faviconImage: pictures.icon,
  defaultImage: pictures.logo,
  mobileBigSizeImage: tall(pictures.academy),
  scoreSystemType: 'ZERO_TO_TEN',
} satisfies Hub

/**
 * The translations of the hub's own texts, such as its title. The key is a language code without the region,
 * such as "fr".
 */
export const hubContents: Record<string, Partial<typeof hub.content>> = {
  fr: {
    title: 'Apprendre au plus près des patients',
    subtitle: 'Des cours brefs et une bonne compagnie pour tous ceux qui prennent soin des autres',
  },
  nl: {
    title: 'Leren dat aankomt bij het bed',
    subtitle: 'Korte cursussen en goed gezelschap voor iedereen die voor mensen zorgt',
    description:
      'Verpleegkundigen, zorgkundigen en therapeuten van veertig huizen en afdelingen leren hier, ' +
      'in de tien minuten tussen twee rondes. Elke cursus is geschreven en wordt gegeven door ' +
      'mensen die het werk zelf doen.',
    support: 'Vragen? De academie antwoordt op werkdagen van 8 tot 18 uur: desk@example.org',
  },
}

/**
 * Values are strings, also for switches. Compare them with 'true': the text 'false' of INVITE_ONLY
 * is not empty and would count as true in a plain condition.
 */
export const hubSettings: Setting[] = [
  { type: 'DEFAULT_LOGGED_STATE', value: 'FEED' },
  { type: 'ENABLE_CHAT_FEATURE', value: 'true' },
  { type: 'ENABLE_GAMEFICATION', value: 'true' },
  { type: 'HAS_EVENTS', value: 'true' },
  { type: 'HAS_ITEMS_ON_LIBRARY', value: 'true' },
  { type: 'HAS_NEWS', value: 'true' },
  { type: 'HIDE_INVITE_ONLY_COURSES', value: 'true' },
  { type: 'INVITE_ONLY', value: 'false' },
  { type: 'PULSARO_TENANT_INTEGRATION', value: 'ravelinde-care' },
]

/**
 * The ids must stay unique, since the names are only for display.
 */
export const regions = [
  { id: 1, name: 'Flanders' },
  { id: 2, name: 'Brussels' },
  { id: 3, name: 'Wallonia' },
]

/**
 * The codes of the languages that the hub offers. The region is in capital letters ("nl-BE"), although the
 * translation service uses small ones ("nl-be").
 */
export const hubLanguages = ['en', 'nl', 'nl-BE', 'fr']
