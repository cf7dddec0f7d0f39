import { row } from '@/_core/ui/unplaced-row.testing'
import Help from './help.mobile.unplaced.vue'

export default [
  row(Help, {
    inputs: {},
    slots: { default: () => 'A screen' },
    shows: ['HELP ABSTRACT', 'A screen'],
  }),
]
