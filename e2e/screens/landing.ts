import type { Records } from '../../platform/records/records.ts'
import { learner, listed, text, type Screen } from './screen.ts'

const landOnDashboard = ({ hubSettings }: Records) =>
  void hubSettings.push({ type: 'DEFAULT_LOGGED_STATE', value: 'DASHBOARD' })

// prettier-ignore
export const landing: Screen[] = [
  { name: 'feed', who: 'Noor', address: 'feed', requiredFields: [...listed, ...learner], landmark: (page) => page.locator('.feed-row') },
  { name: 'dashboard', who: 'Noor', address: 'dashboard', requiredFields: [...listed, 'value'], prepare: landOnDashboard, landmark: text('Dashboard') },
]
