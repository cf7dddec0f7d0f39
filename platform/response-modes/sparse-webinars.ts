import type * as Live from '../../app/_core/data/records/webinar.ts'
import { required, type Shape } from './shape.ts'
import { id } from './sparse-records.ts'

const progress: Shape<Live.WebinarProgress> = { chatRoom: { roomId: true } }
const panelist: Shape<Live.WebinarPanelist> = { token: true, profile: id }
const registrant: Shape<Live.WebinarRegistrant> = { profile: id }
const webinar = {
  chatRoom: { roomId: true },
  token: true,
  posterFile: id,
  recordings: { file: required(id) },
  panelists: panelist,
  registrants: registrant,
} satisfies Shape<Omit<Live.Webinar, 'registrationFields'>>

const path = '/social/v1/webinars/:webinar'

export const webinarShapes = {
  [path]: { ...webinar, registrationFields: { name: true } },
  [`${path}/panelists/:panelist?`]: panelist,
  // Keep the token of a registrant, although it is optional: without it the whole record could be empty,
  // which is no valid response.
  [`${path}/registrants/:registrant?`]: { ...registrant, token: true },
  [`${path}/polls/:poll?`]: { token: true, options: { token: true } },
  [`${path}/:step`]: progress,
  [`${path}/:part/:token/:action`]: 'whole',
} as const
