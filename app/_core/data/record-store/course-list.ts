import type { Course } from '../../tenant/course'

/**
 * Adds `isDummy` and `ui` to the hub's courses. A hub without courses gets a placeholder, to which the URLs
 * of courses then lead.
 */
export function prepareCourses(courses: Course[]): Course[] {
  const list = courses.length > 0 ? courses : [{ ...placeholder }]
  return list.map((course) => Object.assign(course, { isDummy: !!course.isDummy, ui: {} }))
}

const placeholder: Course = {
  id: 0,
  slug: 'no-course',
  isDummy: true,
  administrator: false,
  evaluator: false,
  scholar: false,
  visible: true,
  order: 1,
  type: 'SELF_PACED',
  interfaceType: 'WEB_MOBILE',
  certificate: 'NO',
  defaultImage: 0,
  mobileBigSizeImage: 0,
  webBigSizeImage: 0,
  style: { COLOR_HEADLINE_INTRO: '#FFFFF', COLOR_PRIMARY: '#1D496D' },
  content: {
    name: '',
    title: '',
    subtitle: '',
    description: '',
    support: '',
    footerContent: '',
    targetAudience: '',
    goals: [],
    nonGoals: [],
    expectedTimeToComplete: 0,
    expectedTimeToCompleteTimeUnit: 'MINUTES',
  },
}
