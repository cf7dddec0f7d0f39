import type { DataPreload } from '@/_core/config/data-preload'

/** The settings of an app that serves the demo hub of the local platform. */
export const tenant: DataPreload = {
  hubsSlug: 'demo',
  country: 'be',
  language: 'en',
  hub: { id: 7 },
  theme: {
    COLOR_PRIMARY: '#1D486C',
    COLOR_PRIMARY_INVERSE: '#FFFFFF',
    COLOR_PRIMARY_LINK: '#1F6FA8',
    COLOR_PRIMARY_LINK_INVERSE: '#FFFFFF',
    COLOR_PRIMARY_DARK: '#143450',
    COLOR_PRIMARY_LIGHT: '#E6EEF5',
    COLOR_SECONDARY: '#C2512F',
    COLOR_SECONDARY_INVERSE: '#FFFFFF',
    COLOR_SECONDARY_LIGHT: '#FBEBE5',
    COLOR_BACKGROUND: '#F5F7F9',
    COLOR_BACKGROUND_DARK: '#DDE3E9',
    COLOR_HEADLINE: '#1B2733',
    COLOR_HEADLINE_INVERSE: '#FFFFFF',
    COLOR_HEADLINE_INTRO: '#1D486C',
    COLOR_TITLE: '#1B2733',
    COLOR_PARAGRAPH: '#4A5866',
    COLOR_PARAGRAPH_INVERSE: '#E9EEF3',
  },
}

/** The name and icon of the app on the phone. The logo (SVG or PNG) is drawn on the background colour. */
export const shell = {
  appId: 'localhost.cavora.demo',
  appName: 'Orvane Cavora',
  /** The languages of the hub. On an iPhone, the app cannot use any others. */
  languages: ['en', 'nl', 'fr'],
  logo: 'public/images/orvane-cavora-logo.svg',
  background: '#1D486C',
}
