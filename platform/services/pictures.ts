import { accountLogo } from '../pictures/account-logo.ts'
import { placeholder } from '../pictures/placeholder.ts'
import { drawPicture } from '../pictures/pictures.ts'
import { drawPortrait } from '../pictures/portrait.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'

export function send(c: Context, draw: (size: { width?: number; height?: number }) => string) {
  const size = (name: string) => Number(c.req.query(name)) || undefined
  const drawing = draw({ width: size('width'), height: size('height') })
  return c.body(drawing, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
}

/** Sends a drawn picture, for file ids without an uploaded file. */
export function drawn(c: Context, id: number) {
  const person = c.env.records.people.find(({ avatar }) => avatar === id)
  return send(c, person ? (size) => drawPortrait(person.id, size) : (size) => drawPicture(id, size))
}

/** Course banners are part of pages as images, so requests for them have no tenant headers. */
export const courseBanners = service()

courseBanners.get('/hubs/:hub/courses/:course/images/banner_web', (c) => {
  const course = c.env.records.courses.find(({ slug }) => slug === c.req.param('course'))
  if (!course) refuse(404, 'COURSE_NOT_FOUND')
  return send(c, (size) => drawPicture(course.webBigSizeImage, size))
})

/** The placeholder for missing pictures, and the account logo. */
export const icons = service()

icons.get('/image_placeholder.png', (c) => send(c, () => placeholder))
icons.get('/account.png', (c) => send(c, () => accountLogo))
