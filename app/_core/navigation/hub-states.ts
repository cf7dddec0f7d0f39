/** The areas that the app of one course shares with the app of its hub. */
const shared = [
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
  !shared.some((area) => name.includes(area)) &&
  (!name.includes('.course') || name.includes('.courses'))

/** The course's own form of a hub's screen, which it may not have: "app.course.pages". */
export const inCourse = (name: string) => name.replace('.', '.course.')

/** Whether a screen lies outside every hub, at an address without their prefix. */
export const standsApart = (name: string) => name.split('.')[0] !== 'app'
