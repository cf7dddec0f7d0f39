/** A parameter of a screen, and where a search result may hold it: the first path with a value counts. */
const param = (output: string, ...input: string[]) => ({ input, output })

/** What belongs to no course gives its own slug, and the screens of a course lead on to the hub's. */
const course = param('courseSlug', 'course.slug', 'slug')

/** Their keys are translation keys, too. */
const state = {
  CAVORA_COURSE_CLASSROOM_STEP: {
    name: 'app.course.classroom.read',
    params: [course, param('stepId', 'id')],
  },
  CAVORA_COURSE_EVENTS_ARTICLE: {
    name: 'app.course.events.read',
    params: [course, param('eventsSlug', 'slug')],
  },
  CAVORA_COURSE_HOME: { name: 'app.course.home', params: [course, param('roomId', 'id')] },
  CAVORA_COURSE_LIBRARY_FILE: {
    name: 'app.library.list',
    params: [param('filesId', 'id'), param('path', 'folder.path', 'path')],
  },
  CAVORA_COURSE_NEWS_ARTICLE: {
    name: 'app.course.news.read',
    params: [course, param('newsSlug', 'slug')],
  },
  CAVORA_COURSE_PAGES: { name: 'app.course.pages', params: [course, param('pagePath', 'slug')] },
  CAVORA_PAGES: { name: 'app.pages', params: [param('pagePath', 'slug')] },
}

type Target = keyof typeof state

const type = (label: string, course: Target, hub = course) => ({
  isSelected: false,
  label,
  state: { course, hub },
})

/** What can be linked, and where each link leads. */
export const APP_STATES = {
  actions: { state },
  /** What a search for something to link leaves out. */
  filter: { slug: /home/i },
  types: {
    blog: type('blog', 'CAVORA_COURSE_NEWS_ARTICLE'),
    course: type('course', 'CAVORA_COURSE_HOME'),
    event: type('event', 'CAVORA_COURSE_EVENTS_ARTICLE'),
    libraryFile: type('libraryFile', 'CAVORA_COURSE_LIBRARY_FILE'),
    pages: type('pages', 'CAVORA_COURSE_PAGES', 'CAVORA_PAGES'),
    step: type('step', 'CAVORA_COURSE_CLASSROOM_STEP'),
  },
}
