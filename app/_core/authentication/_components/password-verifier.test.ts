import { effectScope } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { reply } from '../../http/reply.testing'
import { transport } from '../../http/transport'
import { usePasswordVerifier } from './password-verifier'

const { send } = transport
afterEach(() => void (transport.send = send))

it.each([
  [{ score: 130, valid: true }, 100, undefined],
  [{ score: 30.6, valid: true }, 45, undefined],
  [{ valid: true }, 45, undefined],
  [{ score: 30.6, valid: false }, 30, 'check'],
  [undefined, 0, 'unchecked'],
])(
  'reads the response %j to a password check as the score %s and the error %s',
  async (data, score, error) => {
    transport.send = async (request) => reply(request, { status: data ? 200 : 500, data })
    const screen = effectScope()
    const password = screen.run(() => usePasswordVerifier())!
    password.field.entry = 'Tram7-line'
    await vi.waitFor(() => expect(password.field.isChecking).toBe(false))
    expect([password.score, password.field.error]).toEqual([score, error])
    screen.stop()
  },
)
