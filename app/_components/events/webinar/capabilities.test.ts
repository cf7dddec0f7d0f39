import { expect, it } from 'vitest'
import type { HubEvent } from '@/_core/data/records/article'
import type { WebinarStatus } from '@/_core/data/records/webinar'
import { scope } from '@/_core/kernel/scope'
import { eventCapabilities, webinarCapabilities } from './capabilities'

const event: HubEvent = { id: 1, slug: 'talk', type: 'EVENTS', eventType: 'BOTH' }

const short = {
  canRegister: 'register',
  canUnregister: 'unregister',
  canSetup: 'reminders',
  canMakePublic: 'publish',
  canStart: 'start',
  canStop: 'stop',
  isMeetingJoinable: 'join',
}
const offered = (capabilities: Record<keyof typeof short, boolean>) =>
  Object.entries(short)
    .filter(([name]) => capabilities[name as keyof typeof short])
    .map(([, word]) => word)
    .join(' ')

// prettier-ignore
it.each<[string, WebinarStatus, onWebinar: string, onEvent: string, onExpired: string]>([
  ['member', 'SCHEDULED', 'register', 'register', ''],
  ['member', 'LIVE', 'register', 'register', ''],
  ['member', 'FINISHED', '', '', ''],
  ['member', 'CANCELED', '', '', ''],
  ['registrant', 'READY', 'unregister reminders', 'unregister reminders', ''],
  ['registrant', 'LIVE', 'unregister reminders', 'unregister', ''],
  ['registrant', 'FINISHED', 'unregister', 'unregister', ''],
  ['panelist', 'SCHEDULED', 'join', 'join', ''],
  ['panelist', 'READY', 'start join', 'start join', ''],
  ['panelist', 'LIVE', 'stop join', 'stop join', 'stop'],
  ['panelist registrant', 'CANCELED', 'unregister', 'unregister', ''],
  ['administrator', 'SCHEDULED', 'register publish', 'register publish', ''],
  ['administrator', 'READY', 'register', 'register', ''],
])('offers the user (%s) of a webinar with the status %s the actions "%s", on the screen of its event "%s", and after the event has expired "%s"', (role, status, ...expected) => {
  scope.isAdministrator = role === 'administrator'
  const webinar = { token: 't', status, isPanelist: role.includes('panelist'), isRegistrant: role.includes('registrant') }
  expect([
    offered(webinarCapabilities(webinar)),
    offered(eventCapabilities(event, webinar)),
    offered(eventCapabilities({ ...event, status: 'EXPIRED' }, webinar)),
  ]).toEqual(expected)
})
