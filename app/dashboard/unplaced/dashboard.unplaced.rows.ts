import { scope } from '@/_core/kernel/scope'
import { Programs } from '@/_core/programs/programs'
import { row } from '@/_core/ui/unplaced-row.testing'
import Dashboard from './dashboard.home.belquin-2.mobile.unplaced.vue'

const memberWith = (group: string) => () => {
  const hub = { slug: 'demo', content: { name: 'Ward <b>3</b>' } }
  Object.assign(scope, { hub, isApproved: true, hasPulsaroTenantIntegration: true })
  const codes = { token: 'a', metadata: { group }, project: { slug: 'belquin-information-codes' } }
  Programs.replace({ ...Programs(), groupedList: async () => [codes] })
}

export default [
  row(Dashboard, {
    inputs: {},
    prepare: memberWith('INIT'),
    shows: ['Welcome to Ward <b>3</b>', 'Information Codes'],
    hides: ['invite only'],
    control: { name: 'My Sales Rep', leadsTo: 'app.pages', params: { pagePath: 'my-sales-rep' } },
  }),
  row(Dashboard, {
    when: 'when the programme with the information codes is not active',
    inputs: {},
    prepare: memberWith('POLICY_ACCEPTED'),
    shows: ['Support Info'],
    hides: ['Information Codes'],
  }),
]
