import { row } from '@/_core/ui/unplaced-row.testing'
import UserByInviter from './user-by-inviter.unplaced.vue'

export default [
  row(UserByInviter, {
    inputs: { data: { invitedUsersByInviter: [3, 5] } },
    slots: { chart: (chart: { data: number[] }) => `Bars of ${chart.data.join(' and ')}` },
    shows: ['Users by Inviter', 'Bars of 3 and 5'],
  }),
]
