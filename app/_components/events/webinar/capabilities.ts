import type { HubEvent } from '@/_core/data/records/article'
import type { Webinar, WebinarStatus } from '@/_core/data/records/webinar'
import { scope } from '@/_core/kernel/scope'

const isIn = (webinar: Webinar | undefined, ...statuses: WebinarStatus[]) =>
  statuses.some((status) => status === webinar?.status)

/** What the user may do on the screen of a webinar. */
export function webinarCapabilities(webinar: Webinar) {
  const isPanelist = !!webinar.isPanelist
  const isRegistrant = !!webinar.isRegistrant
  const isOver = isIn(webinar, 'FINISHED', 'CANCELED')
  return {
    canRegister: !isPanelist && !isRegistrant && !isOver,
    canUnregister: isRegistrant,
    /** Whether the user can choose reminders for the webinar. */
    canSetup: isRegistrant && !isOver,
    canMakePublic: !!scope.isAdministrator && isIn(webinar, 'SCHEDULED'),
    canStart: isPanelist && isIn(webinar, 'READY'),
    canStop: isPanelist && isIn(webinar, 'LIVE'),
    isMeetingJoinable: isPanelist && isIn(webinar, 'SCHEDULED', 'READY', 'LIVE'),
  }
}

/** What the user may do on the screen of an event. Most actions end when the event has expired. */
export function eventCapabilities(event: HubEvent, webinar?: Webinar) {
  const isAdministrator = !!scope.isAdministrator
  const hasWebinar = event.eventType === 'WEBINAR' || event.eventType === 'BOTH'
  const isOpen = event.status !== 'EXPIRED'
  const isLoaded = hasWebinar && !!webinar
  const webinarRights = webinar && webinarCapabilities(webinar)
  const whileOpen = (capability = false) => hasWebinar && isOpen && capability
  const canInvite = hasWebinar && !!event.internalWebinarId

  return {
    canRegister: whileOpen(webinarRights?.canRegister),
    canUnregister: whileOpen(webinarRights?.canUnregister),
    canSetup: isOpen && !!webinarRights?.canSetup && !isIn(webinar, 'LIVE'),
    canMakePublic: whileOpen(webinarRights?.canMakePublic),
    canStart: whileOpen(webinarRights?.canStart),
    canStop: hasWebinar && !!webinarRights?.canStop,
    isMeetingJoinable: whileOpen(webinarRights?.isMeetingJoinable),
    canInvite,
    canInvitePanelist: canInvite && isAdministrator,
    canCreateWebinar: hasWebinar && !webinar && isAdministrator,
    canCreateChatroom: isLoaded && !webinar?.chatRoom && isAdministrator,
    canChangePoster: isLoaded && isAdministrator,
    canChangePanel: isOpen && isAdministrator,
    canShortenUrl: isAdministrator && !!scope.permissions?.includes('COURSE_CONTENT'),
  }
}
