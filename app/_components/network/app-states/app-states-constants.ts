/** Maps a screen's parameter to paths in a search result. The first path that has a value is used. */
const param = (output: string, ...input: string[]) => ({ input, output })

/**
 * The second path is for results that are courses themselves. News and events of the hub may use it too:
 * their URLs need a course, but redirect to a screen of the hub.
 */
const course = param('courseSlug', 'course.slug', 'slug')

/** The screens that links can open. The keys are also translation keys, for the type of a search result. */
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

/** The types of content that can be linked, and the screens that the links open. */
export const APP_STATES = {
  actions: { state },
  /** Search results with such a slug are not offered for linking. */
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
