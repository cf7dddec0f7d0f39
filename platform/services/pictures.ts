import { accountLogo } from '../pictures/account-logo.ts'
import { placeholder } from '../pictures/placeholder.ts'
import { drawPicture } from '../pictures/pictures.ts'
import { drawPortrait } from '../pictures/portrait.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'

export function sendDrawing(
  c: Context,
  draw: (size: { width?: number; height?: number }) => string,
) {
  const size = (name: string) => Number(c.req.query(name)) || undefined
  const drawing = draw({ width: size('width'), height: size('height') })
  return c.body(drawing, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
}

/** Draws and sends the picture for a file id to which no file was uploaded. */
export function sendPicture(c: Context, id: number) {
  const person = c.env.records.people.find(({ avatar }) => avatar === id)
  return sendDrawing(
    c,
    person ? (size) => drawPortrait(person.id, size) : (size) => drawPicture(id, size),
  )
}

/**
 * The banners of courses. Pages show them as images, and a browser's request for an image cannot have the
 * headers that name the hub.
 */
export const courseBanners = service()

courseBanners.get('/hubs/:hub/courses/:course/images/banner_web', (c) => {
  const course = c.env.records.courses.find(({ slug }) => slug === c.req.param('course'))
  if (!course) refuse(404, 'COURSE_NOT_FOUND')
  return sendDrawing(c, (size) => drawPicture(course.webBigSizeImage, size))
})

/** The host of two fixed images: the placeholder for missing pictures, and the logo of the user account. */
export const icons = service()

icons.get('/image_placeholder.png', (c) => sendDrawing(c, () => placeholder))
icons.get('/account.png', (c) => sendDrawing(c, () => accountLogo))
