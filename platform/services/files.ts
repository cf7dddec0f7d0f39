import { randomUUID } from 'node:crypto'
import { localDeployment } from '../../settings/deployment.ts'
import { readMedia } from '../media/media.ts'
import { fileRecord, heartRhythmVideo } from '../records/files.ts'
import { recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { sendPicture } from './pictures.ts'

/**
 * Sends a file, or only the part that the request asks for. Video players request parts when the user seeks.
 */
function sendBytes(c: Context, bytes: Uint8Array<ArrayBuffer>, type: string) {
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes' }
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? []
  if (!first && !last) return c.body(bytes, 200, headers)

  const start = first ? Number(first) : Math.max(bytes.length - Number(last), 0)
  const end = Math.min(first && last ? Number(last) : Infinity, bytes.length - 1)
  if (start > end) return c.body(null, 416, { 'Content-Range': `bytes */${bytes.length}` })
  return c.body(bytes.slice(start, end + 1), 206, {
    ...headers,
    'Content-Range': `bytes ${start}-${end}/${bytes.length}`,
  })
}

/** Sends the demo video in the requested quality, or its preview image. */
function sendHeartRhythm(c: Context, isStill: boolean) {
  if (isStill) return sendBytes(c, readMedia('heart-rhythm.jpg'), 'image/jpeg')
  const quality = c.req.query('quality') === '480' ? 480 : 720
  return sendBytes(c, readMedia(`heart-rhythm-${quality}.mp4`), 'video/mp4')
}

/** The files service. Both of its versions and the host for images return the same files. */
export const files = service(session)

files.get('/:id{\\d+}/view', (c) => {
  const id = Number(c.req.param('id')) || refuse(404, 'FILE_NOT_FOUND')
  const bytes = c.env.records.uploads.get(id)
  const record = c.env.records.files.find((file) => file.id === id)
  const isStill = c.req.queries('format')?.at(-1) === 'thumbnail' && record?.type !== 'IMAGE'
  if (id === heartRhythmVideo) return sendHeartRhythm(c, isStill)
  return bytes && record && !isStill ? sendBytes(c, bytes, record.mimeType) : sendPicture(c, id)
})

files.get('/:id{\\d+}', (c) => {
  const id = Number(c.req.param('id')) || refuse(404, 'FILE_NOT_FOUND')
  const record = c.env.records.files.find((file) => file.id === id)
  return c.json(record ?? fileRecord(id, `picture-${id}.svg`, 12_000))
})

/** Version 2 of the files service. In contrast to version 1, it also accepts new files. */
export const filesV2 = service(session).route('/', files)

filesV2.get('/issue-upload-signature', (c) => {
  signedIn(c)
  const token = randomUUID()
  return c.json({ token, url: `${localDeployment.CAVORA_UPLOADS_HOST}/${token}?signature=local` })
})

const subtitles = { en: 'English', nl: 'Nederlands' }

filesV2.get('/files/:id{\\d+}/subtitles', (c) => {
  if (Number(c.req.param('id')) !== heartRhythmVideo) return c.json([])
  const url = (language: string) =>
    `${localDeployment.CAVORA_STATIC_HOST}/subtitles/heart-rhythm.${language}.vtt`
  return c.json(
    Object.entries(subtitles).map(([language, description]) => ({
      language,
      description,
      url: url(language),
    })),
  )
})

filesV2.post('/files', async (c) => {
  signedIn(c)
  if (!c.req.query('path')) refuse(400, 'BAD_REQUEST', 'path')
  const { token, filename } = await recordBody(c)
  const { files, uploads } = c.env.records
  const bytes = uploads.get(String(token)) ?? refuse(404, 'UPLOAD_NOT_FOUND')
  if (typeof filename !== 'string' || !filename) refuse(400, 'BAD_REQUEST', 'filename')
  const record = fileRecord(9_100 + files.length, filename, bytes.length)
  uploads.delete(String(token))
  uploads.set(record.id, bytes)
  files.push(record)
  return c.json([record], 201)
})

/**
 * The storage to which the app uploads files. The signed URL gives access to it, so requests must not contain
 * the session's token.
 */
export const uploads = service()

uploads.put('/:token', async (c) => {
  if (c.req.header('Authorization')) refuse(400, 'AUTHORIZATION_NOT_ALLOWED')
  if (c.req.query('signature') !== 'local') refuse(403, 'ACCESS_DENIED')
  if (!c.req.header('Content-Type')) refuse(400, 'BAD_REQUEST', 'Content-Type')
  c.env.records.uploads.set(c.req.param('token'), new Uint8Array(await c.req.arrayBuffer()))
  return c.body(null, 200)
})
