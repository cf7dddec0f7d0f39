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

/** The stand-in for the back-end services, and the handle that browser tests have on it. */
export interface Platform {
  /** What the services answer from and write to. */
  records: Records
  /** How long a new access token lives; existing ones keep their end. */
  tokenSeconds: number
  /** How long an exam waits for its evaluation. */
  evaluationSeconds: number
  /** What the service of the care programmes makes of its logs. */
  chainWay: ChainWay
  /** How unkind the answers are; without a mood, they are whole records. */
  mood?: 'sparse' | 'nonsense' | 'down'
  /** Whether they say no more than they must, whatever the mood; see `moods/terse.ts`. */
  isTerse: boolean
  /** The requests that are answered as ever, also while the others get nonsense or a 500. */
  spared: string[]
  /** What the sparse mood leaves of a record. */
  gaps: Gaps
  /** What never gets an answer: a whole service, such as "/chain/v2", or one request, such as "GET /profile/v3". */
  silent: string[]
  /** In the order in which they came. */
  requests: SeenRequest[]
  /** The ones such as "GET /qln/v1/course/:id/step". */
  requestsTo(request: string): SeenRequest[]
  /** Makes a request answer otherwise; of several choices, the newest that is not used up counts. */
  answer(request: string, how: ChosenAnswer): void
  answers: (ChosenAnswer & { request: string })[]
  /** Notifies one person, or everybody who listens; tells how many connections that reached. */
  push(notification: SystemNotification, personId?: number): number
  /** The realtime connections: to cut or refuse them, hold replies back or send any frame. */
  broker: Broker
  /** Back to the first day: records, mood, requests, chosen answers and connections. */
  reset(): void
  /** Answers without a network. */
  fetch(request: Request): Promise<Response>
  /** A step of a server's middleware: hands on what is not for the platform's hosts. */
  handle(request: IncomingMessage, response: ServerResponse, next: () => void): void
  /** Takes the socket of the realtime channel; false for any other one. */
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
