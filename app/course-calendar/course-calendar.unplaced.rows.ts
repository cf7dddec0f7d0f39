import { row } from '@/_core/ui/unplaced-row.testing'
import Calendar from './course-calendar.list.mobile.unplaced.vue'

export default [row(Calendar, { inputs: {}, shows: ['Calendar'] })]
