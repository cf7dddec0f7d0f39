/*
 * Decides what the current user may see of events and webinars, and turns stored webinar records
 * into the service's answers. Rights come from the user's member record, and the webinar from a
 * token in the URL. `showWebinar` then lets the user's own entries and the webinar's status decide
 * which details go out.
 */
import type { Webinar } from '../../app/_core/data/records/webinar.ts'
import { localDeployment } from '../../settings/deployment.ts'
import { meetingsAddress } from '../hosts.ts'
import { fileRecord } from '../records/files.ts'
import type { PanelistRecord, WebinarRecord } from '../records/webinars.ts'
import { refuse } from '../rules/refuse.ts'
import type { Context } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'

export const isAdministrator = (c: Context) => memberOf(c).rights.administrator

export function requireAdministrator(c: Context) {
  signedIn(c)
  if (!isAdministrator(c)) refuse(403, 'ACCESS_DENIED')
}

/** Returns the events that the current user may see. Only administrators see drafts. */
export const visibleEvents = (c: Context) =>
  c.env.records.events.filter(({ status }) => status !== 'DRAFT' || isAdministrator(c))

/**
 * Needs a route with a parameter named `webinar`. It checks no rights, so callers must do that
 * themselves where it matters.
 */
export const webinarOf = (c: Context) =>
  c.env.records.webinars.find(({ token }) => token === c.req.param('webinar')) ??
  refuse(404, 'WEBINAR_NOT_FOUND')

/** Returns the webinar that the URL names. Refuses users who are not administrators. */
export function webinarAsAdministrator(c: Context) {
  // Check the rights before the lookup, so that other users get the same refusal whether or not
  // the webinar exists.
  requireAdministrator(c)
  return webinarOf(c)
}

/** Returns the current user's own record in a webinar's list of panelists or registrants. */
export const findOwn = <T extends { personId?: number }>(c: Context, list: T[]) =>
  list.find(({ personId }) => personId !== undefined && personId === c.get('person')?.id)

/**
 * Takes `personId` and `email` out of the rest, so that the spread below cannot send them. Without
 * a matching person, `profile` is undefined.
 */
export function showPanelist(c: Context, { personId, email, ...panelist }: PanelistRecord) {
  const person = c.env.records.people.find(({ id }) => id === personId)
  const profile = person && { id: person.id, name: person.name, biography: person.biography }
  return { ...panelist, profile, email: isAdministrator(c) ? email : undefined }
}

/** Returns a webinar as the service sends it, without the details that the current user may not know. */
export function showWebinar(c: Context, webinar: WebinarRecord): Webinar {
  const { token, status, nextPoster, recordings } = webinar
  if (nextPoster && nextPoster.from <= Date.now()) webinar.posterFileId = nextPoster.id
  // Read `posterFileId` only after a due poster has replaced it in the record. Read together with
  // `nextPoster`, it would still be the old one in this answer.
  const { topic, description, startAt, duration, posterFileId, chatRoom } = webinar
  const isPanelist = !!findOwn(c, webinar.panelists)
  const registrant = findOwn(c, webinar.registrants)
  const fileOf = (id: number) =>
    c.env.records.files.find((file) => file.id === id) ?? fileRecord(id, 'poster.png', 12_000)

  // A condition that is not met spreads nothing, so its keys are absent, whereas `notification`
  // and `settings` are null for users who have not registered.
  return {
    ...{ token, topic, description, status, startAt, duration, chatRoom, isPanelist },
    isRegistrant: !!registrant,
    notification: registrant?.notification ?? null,
    settings: registrant?.settings ?? null,
    registrationFields: webinar.registrationFields,
    panelists: webinar.panelists.map((panelist) => showPanelist(c, panelist)),
    ...(posterFileId && { posterFileId, posterFile: fileOf(posterFileId) }),
    ...(isPanelist && { joinUrl: `${meetingsAddress}/${token}` }),
    ...(status === 'LIVE' && {
      player: { hls: `${localDeployment.CAVORA_STREAMS_HOST}/${token}/live.m3u8` },
    }),
    ...(recordings.length > 0 && {
      recordings: recordings.map((id) => ({ type: 'VIDEO' as const, file: fileOf(id) })),
    }),
  }
}
