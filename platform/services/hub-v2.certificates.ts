/*
 * Issues certificates for course steps, lists those of the signed-in user and looks up a single
 * one by its identifier. Issuing stores only a record with a random identifier. The PDF is drawn
 * when the user's list is read, and its id is then written back to the record. Listing and issuing
 * share `ownOf`, which calls `openCourse` and selects by user and step, whereas the lookup
 * searches everyone's certificates.
 */
import { randomUUID } from 'node:crypto'
import { drawCertificate } from '../documents/certificate.ts'
import type { CertificateRecord } from '../records/certificates.ts'
import { fileRecord } from '../records/files.ts'
import { listBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { openCourse } from './course.ts'

export const certificates = service()

const certificate = '/hubs/:hub/courses/:course/steps/:step/certificate'

const ownOf = (c: Context) => {
  const { id } = signedIn(c)
  openCourse(c)
  return c.env.records.certificates.filter(
    ({ personId, stepId }) => personId === id && String(stepId) === c.req.param('step'),
  )
}

certificates.get(certificate, (c) => {
  const own = ownOf(c)
  if (own.length === 0) refuse(404, 'CERTIFICATE_NOT_FOUND')
  // Copies the fields before the loop below sets `fileId` on the stored records; returning the
  // records themselves would expose the new id at once.
  const answer = own.map(({ identifier, issuedAt, fileId }) => ({ identifier, issuedAt, fileId }))
  // Create the file of a certificate only after the first response. The app must request the certificate
  // again to get the file id, as with the real service.
  for (const issued of own) issued.fileId ??= storeFile(c, issued)
  return c.json(answer)
})

/**
 * Draws the PDF, then stores its bytes in `uploads` and its description in `files` under the same
 * id. The caller's `??=` runs this only for a certificate without a file id, so each is drawn
 * once.
 */
function storeFile(c: Context, { courseSlug, identifier, issuedAt, personId }: CertificateRecord) {
  const { courses, files, hub, people, uploads } = c.env.records
  const { content, style } = courses.find(({ slug }) => slug === courseSlug)!
  const bytes = drawCertificate({
    hub: hub.content.name,
    learner: people.find(({ id }) => id === personId)!.name,
    course: { title: content.title, color: style.COLOR_PRIMARY! },
    issuedAt,
    identifier,
  })
  // The number follows the length of the list: 9912 with 12 files, then 9913 after the push below.
  const file = fileRecord(9900 + files.length, `${content.title}.pdf`, bytes.length)
  uploads.set(file.id, bytes)
  files.push(file)
  return file.id
}

certificates.post(certificate, async (c) => {
  const [record] = await listBody(c)
  // The first entry must be an empty object, as in `[{}]`. An empty list is refused too.
  if (!record || Object.keys(record).length > 0) refuse(400, 'BODY_NOT_EMPTY')
  // `ownOf` also runs `signedIn` and `openCourse`, so this line must stay ahead of the push.
  if (ownOf(c).length > 0) refuse(403, 'ALREADY_ISSUED')
  const issued = { identifier: randomUUID(), issuedAt: new Date().toISOString() }
  // The step id is stored as a number because the check by identifier compares it with `===` to
  // the ids of the course's steps.
  c.env.records.certificates.push({
    ...issued,
    personId: signedIn(c).id,
    courseSlug: c.req.param('course'),
    stepId: Number(c.req.param('step')),
  })
  return c.json([issued], 201)
})

/**
 * Lets anybody check whether a certificate is genuine. Requests need neither a session nor the headers that
 * name the hub.
 */
export const certificateCheck = service()

certificateCheck.get('/certificates/:identifier', (c) => {
  if (c.req.header('Authorization')) refuse(400, 'AUTHORIZATION_NOT_ALLOWED')
  const { certificates, courses, courseSteps, hub, people } = c.env.records
  const issued = certificates.find(({ identifier }) => identifier === c.req.param('identifier'))
  if (!issued) refuse(404, 'CERTIFICATE_NOT_FOUND')

  const { courseSlug, identifier, issuedAt, personId, stepId } = issued
  return c.json({
    identifier,
    issuedAt,
    icon: hub.faviconImage,
    logo: hub.defaultImage,
    primaryColor: '#1D486C',
    primaryColorInverse: '#FFFFFF',
    step: courseSteps[courseSlug]?.find(({ id }) => id === stepId),
    profile: { profile: people.find(({ id }) => id === personId) },
    course: courses.find(({ slug }) => slug === courseSlug),
    hub,
  })
})
