import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import { getRequestListener } from '@hono/node-server'
import { isSimulatedHost } from './hosts.ts'
import type { Gaps } from './response-modes/sparse.ts'
import { withNumericIds } from './response-modes/minimal.ts'
import { type Broker, createBroker } from './realtime/broker.ts'
import { createChannel } from './realtime/channel.ts'
import { createRecords, type Records } from './records/records.ts'
import { type ChosenAnswer, isRequest, type SeenRequest } from './requests.ts'
import { type LogBehaviour, defaultLogBehaviour } from './services/chain.log-behaviour.ts'
import { services } from './services/services.ts'

/** A server notification, such as { event: 'SYSTEM_SOCIAL_INVITED', data: {} }. */
export interface SystemNotification {
  event: string
  data: unknown
}

/**
 * The local platform, which stands in for the back-end services in development and tests. Browser tests
 * control it with these fields and functions.
 */
export interface Platform {
  /** The data of the simulated services. Tests can read and change it. */
  records: Records
  /** The lifetime of new access tokens, in seconds. A change does not affect existing tokens. */
  tokenSeconds: number
  /** The time in seconds that passes until a submitted exam is evaluated. */
  evaluationSeconds: number
  /**
   * How the service for care programmes stores answers. Tests can change this to check that the app does not
   * rely on it.
   */
  logBehaviour: LogBehaviour
  /**
   * How the services misbehave: they leave out optional fields ('sparse'), send wrong bodies ('nonsense') or
   * fail ('down'), or refuse to send anything to this user ('refused'). Undefined if they work as usual.
   */
  responseMode?: 'sparse' | 'nonsense' | 'down' | 'refused'
  /**
   * Whether the services return as little as possible, for example no record after a write. This can be
   * combined with any response mode; see `response-modes/minimal.ts`.
   */
  hasMinimalResponses: boolean
  /**
   * Requests, such as "GET /profile/v3", that work as usual even if `responseMode` is 'nonsense', 'down' or
   * 'refused'.
   */
  unaffectedRequests: string[]
  /**
   * How the services omit optional fields if `responseMode` is 'sparse': as absent fields or as null, and
   * with which exceptions.
   */
  gaps: Gaps
  /**
   * The requests that never get a response: all to a service, such as "/chain/v2", or one, such as "GET
   * /profile/v3".
   */
  unresponsive: string[]
  /** All requests that the platform has received, the oldest first. */
  requests: SeenRequest[]
  /** Returns the requests that match a pattern such as "GET /qln/v1/course/:id/step". */
  requestsTo(request: string): SeenRequest[]
  /**
   * Replaces the response to a request. If a test has chosen several, the newest one applies until it has
   * been used as often as its `times` allows.
   */
  answer(request: string, how: ChosenAnswer): void
  answers: (ChosenAnswer & { request: string })[]
  /**
   * Sends a server notification to one person or, without an id, to everybody. Returns the number of
   * subscriptions that received it.
   */
  push(notification: SystemNotification, personId?: number): number
  /** The message broker. Tests can cut or refuse its connections, delay its replies and send any message. */
  broker: Broker
  /** Restores the initial state: records, response mode, requests, chosen responses and connections. */
  reset(): void
  /** Returns the response to a request. Unit tests call this directly, without a network. */
  fetch(request: Request): Promise<Response>
  /**
   * Handles a request to a web server. Calls `next` if the request is not for one of the simulated services.
   */
  handle(request: IncomingMessage, response: ServerResponse, next: () => void): void
  /**
   * Accepts a web socket for the realtime channel (notifications and chat). Returns false for any other web
   * socket.
   */
  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean
}

const initialState = () => ({
  records: createRecords(),
  tokenSeconds: 3600,
  evaluationSeconds: 5,
  logBehaviour: defaultLogBehaviour,
  responseMode: undefined,
  hasMinimalResponses: false,
  unaffectedRequests: [],
  gaps: { as: 'absent', keepsNested: false, kept: [] } satisfies Gaps,
  unresponsive: [],
  requests: [],
  answers: [],
})

export function createPlatform(): Platform {
  const respond = async (request: Request, incoming?: IncomingMessage) =>
    services.fetch(platform.hasMinimalResponses ? await withNumericIds(request) : request, {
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
    ...initialState(),
    requestsTo: (request) =>
      platform.requests.filter(({ method, path }) => isRequest(request, method, path)),
    answer: (request, how) => void platform.answers.unshift({ request, ...how }),
    push: (notification, personId) =>
      broker.deliver('/user/topic/notifications', JSON.stringify(notification), { personId }),
    broker,
    reset() {
      broker.reset()
      Object.assign(platform, initialState())
    },
    fetch: (request) => respond(request),
    handle: (request, response, next) =>
      isSimulatedHost(request.headers.host) ? void listener(request, response) : next(),
    upgrade: (request, socket, head) => channel.upgrade(request, socket, head),
  }
  return platform
}
