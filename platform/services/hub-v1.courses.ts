/*
 * Enrols members in a course and serves its legal settings, phone settings and evaluators. The
 * handlers resolve the course with `courseOf` and use its slug as the key into the records.
 * Enrolment writes the role that is stored under the member's `courses`, and the evaluator list is
 * built from the same roles on each request.
 */
import { recordBody } from '../rules/body.ts'
import { pageOf } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { courseOf } from './course.ts'
import { ownMember } from './member.ts'

export const courses = service()

courses.post('/course/:course/enroll', async (c) => {
  const member = ownMember(c)
  await recordBody(c)
  const { slug } = courseOf(c)
  const role = member.courses[slug]
  if (role?.scholar) return c.json({ response: 'ALREADY_REGISTERED' }, 403)

  const isClosed = c.env.records.courseSettings[slug]?.some(
    ({ type, value }) => type === 'INVITED_ONLY' && value === 'true',
  )
  // A closed course still admits a member whose role has an invitation date.
  if (isClosed && !role?.invitationDate) {
    refuse(403, 'ONLY_INVITED_PARTICIPANT_CAN_ENROLL_IN_THIS_COURSE')
  }
  // The old role is spread over the defaults, so an evaluator or administrator keeps those rights.
  // `scholar: true` comes last because an invited member's role can hold `scholar: false`.
  member.courses[slug] = { evaluator: false, administrator: false, ...role, scholar: true }
  return c.json({ response: 'REGISTERED' }, 201)
})

courses.get('/course/:course/legal', (c) => {
  const legalSettings = c.env.records.courseLegal[courseOf(c).slug]
  return c.json(legalSettings ? [{ legalSettings }] : [])
})

courses.get('/course/:course/mobile', (c) =>
  c.json(c.env.records.courseMobiles[courseOf(c).slug] ?? []),
)

function evaluatorsOf(c: Context) {
  const { id, slug } = courseOf(c)
  const { evaluatorProfiles, guestEvaluators, members, people } = c.env.records
  const profiles = members
    .filter((member) => member.courses[slug]?.evaluator)
    .map(({ personId }) => {
      const person = people.find((one) => one.id === personId)!
      const contacts = [person.contactEmailPrincipal]
      // Values from `evaluatorProfiles` replace those of the person, and also `enabled` and
      // `contacts`.
      return { ...person, enabled: true, contacts, ...evaluatorProfiles[personId] }
    })
  return [...profiles, ...(guestEvaluators[slug] ?? [])].map((profile) => ({
    id: profile.id,
    course: { id, slug },
    profile,
  }))
}

courses.get('/course/:course/evaluator', (c) => {
  const all = evaluatorsOf(c)
  const { elements, totalPages } = pageOf(c, all)
  return c.json({ evaluators: elements, numberOfPages: totalPages, total: all.length })
})

courses.get('/course/:course/evaluator/:id', (c) => {
  const evaluator = evaluatorsOf(c).find(({ id }) => String(id) === c.req.param('id'))
  return evaluator ? c.json(evaluator) : refuse(404, 'EVALUATOR_NOT_FOUND')
})
