import { row } from '@/_core/ui/unplaced-row.testing'
import InputCheckbox from './input-checkbox.unplaced.vue'
import InputRadio from './input-radio.unplaced.vue'

export default [
  row(InputCheckbox, { inputs: { selected: true }, shows: [] }),
  row(InputRadio, { inputs: { disabled: true }, shows: [] }),
]
