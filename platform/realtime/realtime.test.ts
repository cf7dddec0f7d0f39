import dns from 'node:dns'
import { Client } from '@stomp/stompjs'
import SockJS from 'sockjs-client'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { startServer } from '../server.ts'
import { createSession } from '../rules/session.ts'

let server: Awaited<ReturnType<typeof startServer>>

beforeAll(async () => {
  // Resolve all host names to this machine, because some operating systems do not know subdomains of
  // "localhost". Browsers resolve them by themselves.
  const lookup = dns.lookup as (...parameters: unknown[]) => void
  vi.spyOn(dns, 'lookup').mockImplementation(((_name: string, ...rest: unknown[]) =>
    lookup('127.0.0.1', ...rest)) as typeof dns.lookup)
  server = await startServer({ app: 'settings' })
})
afterAll(() => server.close())

function connect(Authorization: string) {
  const client = new Client({
    webSocketFactory: () => new SockJS(`http://api.localhost:${server.port}/social/ws`),
    connectHeaders: { Authorization },
    reconnectDelay: 0,
  })
  const outcome = new Promise<string>((resolve) => {
    client.onConnect = () => resolve('CONNECTED')
    client.onStompError = ({ headers }) => resolve(headers.message!)
  })
  client.activate()
  return { client, outcome }
}

it('the message broker refuses a token that the platform did not issue', async () => {
  expect(await connect('bearer made-up').outcome).toBe('INVALID_TOKEN')
})

it('the message broker receives messages from a signed-in client, and sends it notifications', async () => {
  const { platform } = server
  const session = await createSession(platform.records.people[0]!, 60)
  const Authorization = `${session.token_type} ${session.access_token}`
  const { client, outcome } = connect(Authorization)
  expect(await outcome).toBe('CONNECTED')

  const heard: unknown[] = []
  client.subscribe('/user/topic/notifications', ({ body }) => heard.push(JSON.parse(body)))
  const context = { context: 'SOCIAL', contextId: [501, 502], uuid: 'CONTEXT_1' }
  client.publish({
    destination: '/app/context',
    headers: { Authorization },
    body: JSON.stringify(context),
  })
  await expect
    .poll(() => platform.requestsTo('SEND /app/context'))
    .toMatchObject([{ body: context }])

  const notification = { event: 'SYSTEM_SOCIAL_INVITED', data: { name: 'Sofie “Fie” Åkerman' } }
  expect(platform.push(notification)).toBe(1)
  await expect.poll(() => heard).toEqual([notification])

  await client.deactivate()
  await expect.poll(() => platform.push(notification)).toBe(0)
})
