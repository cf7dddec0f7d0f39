import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import { getRequestListener } from '@hono/node-server'
import { isOurs } from './hosts.ts'
import type { Gaps } from './moods/sparse.ts'
import { withNumbers } from './moods/terse.ts'
import { type Broker, createBroker } from './realtime/broker.ts'
import { createChannel } from './realtime/channel.ts'
import { createRecords, type Records } from './records/records.ts'
import { type ChosenAnswer, isRequest, type SeenRequest } from './requests.ts'
import { type ChainWay, usualWay } from './services/chain.way.ts'
import { services } from './services/services.ts'

/** A server notification, such as { event: 'SYSTEM_SOCIAL_INVITED', data: {} }. */
export interface SystemNotification {
  event: string
  data: unknown
}

/** The stand-in for the back-end services, and what browser tests use to control it. */
export interface Platform {
  /** The data that the services read and write. */
  records: Records
  /** The lifetime of new access tokens. A change does not affect existing tokens. */
  tokenSeconds: number
  /** The time until a submitted exam is evaluated. */
  evaluationSeconds: number
  /** How the service for care programmes handles logs. */
  chainWay: ChainWay
  /** How the services misbehave. Without a mood, responses contain complete records. */
  mood?: 'sparse' | 'nonsense' | 'down'
  /** Whether the services return as little as possible. Works with any mood; see `moods/terse.ts`. */
  isTerse: boolean
  /** Requests such as "GET /profile/v3" that the moods 'nonsense' and 'down' do not affect. */
  spared: string[]
  /** What the mood 'sparse' removes from records. */
  gaps: Gaps
  /** What never gets a response: a service, such as "/chain/v2", or a request, such as "GET /profile/v3". */
  silent: string[]
  /** All requests so far, the oldest first. */
  requests: SeenRequest[]
  /** Returns the requests that match a pattern such as "GET /qln/v1/course/:id/step". */
  requestsTo(request: string): SeenRequest[]
  /** Replaces the response to a request. The newest replacement that is not used up applies. */
  answer(request: string, how: ChosenAnswer): void
  answers: (ChosenAnswer & { request: string })[]
  /** Notifies one person, or everybody. Returns the number of subscriptions that received it. */
  push(notification: SystemNotification, personId?: number): number
  /** The message broker. Tests can cut or refuse its connections, delay its replies and send any message. */
  broker: Broker
  /** Restores the initial state: records, mood, requests, chosen responses and connections. */
  reset(): void
  /** Responds to a request without a network. */
  fetch(request: Request): Promise<Response>
  /** Middleware for a web server. Calls `next` for requests to hosts that are not the platform's. */
  handle(request: IncomingMessage, response: ServerResponse, next: () => void): void
  /** Accepts the web socket of the realtime channel. Returns false for any other web socket. */
  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean
}

const firstDay = () => ({
  records: createRecords(),
  tokenSeconds: 3600,
  evaluationSeconds: 5,
  chainWay: usualWay,
  mood: undefined,
  isTerse: false,
  spared: [],
  gaps: { as: 'absent', keepsNested: false, spared: [] } satisfies Gaps,
  silent: [],
  requests: [],
  answers: [],
})

export function createPlatform(): Platform {
  const respond = async (request: Request, incoming?: IncomingMessage) =>
    services.fetch(platform.isTerse ? await withNumbers(request) : request, {
      platform,
      records: platform.records,
      incoming,
    })
  const listener = getRequestListener((request, { incoming }) =>
    respond(request, incoming as IncomingMessage),
  )

  const broker = createBroker(() => platform)
  const channel = createChannel(broker)

  const platform: Platform = {
    ...firstDay(),
    requestsTo: (request) =>
      platform.requests.filter(({ method, path }) => isRequest(request, method, path)),
    answer: (request, how) => void platform.answers.unshift({ request, ...how }),
    push: (notification, personId) =>
      broker.deliver('/user/topic/notifications', JSON.stringify(notification), { personId }),
    broker,
    reset() {
      broker.reset()
      Object.assign(platform, firstDay())
    },
    fetch: (request) => respond(request),
    handle: (request, response, next) =>
      isOurs(request.headers.host) ? void listener(request, response) : next(),
    upgrade: (request, socket, head) => channel.upgrade(request, socket, head),
  }
  return platform
}
