import { button, field, link, role, type Screen } from './screen.ts'

// prettier-ignore
export const settings: Screen[] = [
  { name: 'settings', who: 'Noor', address: 'settings', shows: link('Preferences') },
  { name: 'main information', who: 'Noor', address: 'settings/profile/main', shows: field('First Name') },
  { name: 'preferences', who: 'Noor', address: 'settings/preferences', shows: role('switch') },
  { name: 'picture', who: 'Noor', address: 'settings/images/1', shows: button('Gallery') },
]
