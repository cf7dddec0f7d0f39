import type { Records } from '../../platform/records/records.ts'
import { button, field, link, role, text, type Screen } from './screen.ts'

const withoutLegalTexts = ({ hub, pages }: Records) => {
  Object.assign(hub.content, { support: '', footerContent: '' })
  pages.splice(0)
}

// prettier-ignore
export const settings: Screen[] = [
  { name: 'settings', who: 'Noor', address: 'settings', landmark: link('Preferences') },
  { name: 'main information', who: 'Noor', address: 'settings/profile/main', landmark: field('First Name') },
  { name: 'preferences', who: 'Noor', address: 'settings/preferences', landmark: role('switch') },
  { name: 'profile picture', who: 'Noor', address: 'settings/images/1', landmark: button('Gallery') },
  { name: 'legal texts', who: 'Noor', address: 'settings/legal', prepare: withoutLegalTexts, landmark: text('There are no legal texts') },
]
