import { scope } from '@/_core/kernel/scope'
import { row } from '@/_core/ui/unplaced-row.testing'
import List from './courses.list.mobile.vue'
import Sidebar from './courses.sidebar.mobile.unplaced.vue'

const courses = ['First aid', 'Clean hands'].map((title, id) => ({
  id,
  slug: `course-${id}`,
  content: { title },
}))
const prepare = () => Object.assign(scope, { hub: { slug: 'demo' }, courses })

export default [
  row(List, { inputs: {}, prepare, shows: ['Courses', 'First aid', 'Clean hands'] }),
  row(List, {
    when: 'with a search text',
    inputs: { searchCourses: 'hands' },
    prepare,
    shows: ['Clean hands'],
    hides: ['First aid'],
  }),
  row(Sidebar, { inputs: {}, shows: [], control: { name: 'Feed', leadsTo: 'app.feed.list' } }),
]
