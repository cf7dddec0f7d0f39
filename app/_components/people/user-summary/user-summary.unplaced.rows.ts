import { row } from '@/_core/ui/unplaced-row.testing'
import UserSummary from './user-summary.unplaced.vue'

export default [
  row(UserSummary, {
    inputs: { data: { invitedUsers: { total: 12 }, activeUsers: { total: 0 } } },
    shows: ['Total users invited: 12', 'Total users active: 0'],
  }),
  row(UserSummary, {
    when: 'with only one of its two numbers',
    inputs: { data: { activeUsers: { total: 7 } } },
    shows: ['Total users active: 7'],
    hides: ['Total users invited:'],
  }),
]
