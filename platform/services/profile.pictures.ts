/*
 * Sends a person's uploaded picture if there is one, and otherwise a drawing in its place.
 */
import { drawNobody } from '../pictures/nobody.ts'
import { placeholder } from '../pictures/placeholder.ts'
import { drawPortrait } from '../pictures/portrait.ts'
import { type Context, service } from '../rules/service.ts'
import { sendDrawing } from './pictures.ts'

/**
 * The portraits and cover pictures of people, in both versions of the profile service. Requests need no
 * session, and browsers cache the pictures.
 */
export const profilePictures = service()

const personOf = (c: Context) =>
  c.env.records.people.find(({ id }) => String(id) === c.req.param('id'))

/**
 * Returns undefined unless both the bytes and the file's record exist, so that callers can fall
 * back to a drawing with `??`.
 */
function uploaded(c: Context, fileId = 0) {
  const bytes = c.env.records.uploads.get(fileId)
  const type = c.env.records.files.find(({ id }) => id === fileId)?.mimeType
  if (!bytes || !type) return undefined
  return c.body(bytes, 200, { 'Content-Type': type, 'Cache-Control': 'max-age=3600' })
}

profilePictures.get('/:id{\\d+}/avatar', (c) => {
  const person = personOf(c)
  const id = Number(c.req.param('id'))
  // A known person without an avatar gets the neutral drawing, but an unknown id other than 0
  // still gets a portrait.
  if (id === 0 || (person && !person.avatar)) return sendDrawing(c, drawNobody)
  // A request with only a height of 100 gets a width of 100 as well, and one without any size gets
  // a width of 480.
  return (
    uploaded(c, person?.avatar) ??
    sendDrawing(c, (size) => drawPortrait(id, { ...size, width: size.width ?? size.height ?? 480 }))
  )
})

profilePictures.get(
  '/:id{\\d+}/cover',
  (c) => uploaded(c, personOf(c)?.cover) ?? sendDrawing(c, () => placeholder),
)
