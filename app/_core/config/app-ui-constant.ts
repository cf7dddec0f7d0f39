/**
 * A theme colour: either a hex value, or another theme colour made lighter (positive percentage) or darker
 * (negative percentage).
 */
type ThemeEntry = string | { from: string; percentage: number }

/** The colours of screens that belong to no hub. */
export const APP_UI_CONSTANT: { theme: Record<string, ThemeEntry> } = {
  theme: {
    COLOR_PRIMARY: '#4B93CF',
    COLOR_PRIMARY_LINK: { from: 'COLOR_PRIMARY', percentage: 0.1 },
    COLOR_PRIMARY_LINK_INVERSE: '#FFFFFF',
    COLOR_PRIMARY_DARK: { from: 'COLOR_PRIMARY', percentage: -0.1 },
    COLOR_PRIMARY_LIGHT: { from: 'COLOR_PRIMARY', percentage: 0.15 },
    COLOR_SECONDARY: '#707372',
    COLOR_SECONDARY_LIGHT: { from: 'COLOR_SECONDARY', percentage: 0.15 },
    COLOR_BACKGROUND: '#F8F8F8',
    COLOR_BACKGROUND_DARK: '#8F8F8F',
    COLOR_HEADLINE: '#555555',
    COLOR_HEADLINE_INVERSE: '#F8F8F8',
    COLOR_HEADLINE_INTRO: '#4B93CF',
    COLOR_TITLE: '#666666',
    COLOR_PARAGRAPH: '#929292',
    COLOR_PARAGRAPH_INVERSE: '#DDDDDD',
  },
}
