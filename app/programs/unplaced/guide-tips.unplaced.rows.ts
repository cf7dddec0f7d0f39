import { GuideTips } from '@/_core/programs/guide-tips'
import { row } from '@/_core/ui/unplaced-row.testing'
import GuideTip from './guide-tips.unplaced.vue'

const tip = { inputs: { tipId: 'programsListWelcome' }, prepare: () => GuideTips().init() }
const title = 'Welcome to your programs'

export default [
  row(GuideTip, { ...tip, shows: [title] }),
  row(GuideTip, {
    ...tip,
    when: 'after the user has closed it',
    act: (user) => user.tap('Get started'),
    shows: [],
    hides: [title],
  }),
]
