/** The parts of state names that mark screens which the app of one course shares with the app of its hub. */
const sharedAreas = [
  '.authentication',
  '.dashboard',
  '.events',
  '.feed',
  '.library',
  '.network',
  '.news',
  '.programs',
  '.settings',
  '.search',
  '.tags',
]

/** Whether a screen belongs to the hub as a whole, so that the app of one course does not show it. */
export const isHubState = (name: string) =>
  !sharedAreas.some((area) => name.includes(area)) &&
  (!name.includes('.course') || name.includes('.courses'))

/**
 * Returns the name of the screen of a course that corresponds to a screen of the hub: "app.course.pages" for
 * "app.pages". The app may lack that screen.
 */
export const inCourse = (name: string) => name.replace('.', '.course.')

/** Whether a screen lies outside every hub. Its URL does not start with a hub, country and language. */
export const isOutsideHub = (name: string) => name.split('.')[0] !== 'app'
