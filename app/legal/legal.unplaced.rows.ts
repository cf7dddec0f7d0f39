import { row } from '@/_core/ui/unplaced-row.testing'
import Legal from './legal.mobile.unplaced.vue'

export default [
  row(Legal, {
    inputs: {},
    slots: { default: () => 'A screen' },
    shows: ['LEGAL ABSTRACT', 'A screen'],
  }),
]
