import { beforeEach, expect, it } from 'vitest'
import { localDeployment as deployment } from '../../settings/deployment.ts'
import { createPlatform } from '../platform.ts'

const platform = createPlatform()
const origin = deployment.CAVORA_CLIENT_HOST
const file = `${deployment.CAVORA_API_HOST}/files/v1/55`
const ask = (address: string) => platform.fetch(new Request(address, { headers: { origin } }))

beforeEach(() => {
  platform.reset()
  platform.responseMode = 'nonsense'
})

it('a misbehaving service sends a different wrong body each time that a request is repeated, regardless of other requests', async () => {
  const bodies = []
  for (let round = 0; round < 4; round++) {
    const answer = await ask(file)
    expect([answer.status, answer.headers.get('Access-Control-Allow-Origin')]).toEqual([
      200,
      origin,
    ])
    bodies.push(await answer.text())
    await ask(`${file}1`)
    await ask(`${file}2`)
  }
  expect(bodies).toEqual(['null', expect.stringContaining('<html>'), '{}', 'null'])

  platform.reset()
  expect(await (await ask(file)).json()).toMatchObject({ id: 55 })
})

it('a misbehaving service sends no wrong bodies in place of pictures, or of responses that a test has chosen', async () => {
  expect(await (await ask(`${file}/view`)).text()).toContain('<svg')
  platform.answer('GET /files/v1/:id', { status: 404, body: {} })
  expect((await ask(file)).status).toBe(404)
})
