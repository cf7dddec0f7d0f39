import { vi } from 'vitest'
import { row } from '@/_core/ui/unplaced-row.testing'
import CavoraStudents from './cavora-students.unplaced.vue'

const ann = { id: 1, profile: { id: 41, name: 'Ann', connection: 'CONNECTED' } }
const bert = { id: 2, profile: { id: 42, name: 'Bert' } }
const content = [ann, bert, ann]
const more = vi.fn()
const slots = {
  before: () => 'Above',
  'profile-item': (tile: { profile: { name: string }; connection: string }) =>
    `${tile.profile.name} ${tile.connection.toLowerCase()};`,
}

export default [
  row(CavoraStudents, {
    inputs: { helper: { boards: { users: { content } } }, more },
    slots,
    shows: ['Above', 'Other students', 'Bert not_connected;Ann connected;'],
    hides: ['Ann connected;Ann'],
    control: { name: 'Load More', calls: more },
  }),
  row(CavoraStudents, {
    when: 'at the end of the list',
    inputs: { helper: { boards: { users: { content, isEnd: true } } }, more },
    shows: ['Other students'],
    hides: ['Load More'],
  }),
  row(CavoraStudents, {
    when: 'without learners',
    inputs: { helper: {}, more },
    slots,
    shows: [],
    hides: ['Above', 'Other students'],
  }),
]
