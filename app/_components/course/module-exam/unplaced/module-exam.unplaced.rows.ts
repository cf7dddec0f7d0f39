import { vi } from 'vitest'
import { row } from '@/_core/ui/unplaced-row.testing'
import MexHead from './mex-head.unplaced.vue'

const choose = vi.fn()

export default [
  row(MexHead, {
    inputs: { phase: 'START', choose },
    shows: ['Gallery'],
    hides: ['Information'],
    control: { name: 'Gallery', calls: choose, with: ['GALLERY'] },
  }),
]
