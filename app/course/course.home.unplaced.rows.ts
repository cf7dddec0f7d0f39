import type { PageMarkup } from '@/_core/data/records/page-markup'
import { row } from '@/_core/ui/unplaced-row.testing'
import CourseHome from './course.home.mobile.unplaced.vue'

const content = {
  title: 'First aid',
  content: '<p>About {{ page.content.title }}</p>' as PageMarkup,
}

export default [
  row(CourseHome, {
    inputs: { page: { id: 1, slug: 'home', type: 'PAGE', content } },
    shows: ['Home', 'About First aid'],
  }),
  row(CourseHome, { when: 'without a page', inputs: {}, shows: ['Home'], hides: ['About'] }),
]
