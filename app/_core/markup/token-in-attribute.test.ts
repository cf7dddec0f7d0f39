import { beforeEach, expect, it } from 'vitest'
import { pretendToken } from '../session/session.testing'
import { tokenInAttribute } from './token-in-attribute'

const ours = 'http://api.localhost:8100/files/v1/55/view?access_token='
beforeEach(() => void pretendToken('mine'))

it.each([
  `background: url('http://x.org/?url(${ours})')`,
  `background: url(http://x.org/?url(${ours}))`,
  `background: image-set('http://x.org/?url(${ours})' 1x)`,
  `background: image-set('http://x.org/?url(${ours})`,
  `background: image-set('http://x.org/?\\' url(${ours}) \\'' 1x)`,
  `/* ' */ background: image-set('http://x.org/? url(${ours}) ' 1x) /* ' */`,
  `a: '\n; background: image-set('http://x.org/? url(${ours}) ' 1x); b: '`,
])('sees no address of ours within one of others: %j', (style) => {
  expect(tokenInAttribute('p', 'style', style)).toBe(style)
})

it('parts the choices of a picture by blanks that browsers know', () => {
  expect(tokenInAttribute('img', 'srcset', `http://x.org/?\u00a0,\u00a0${ours}`)).toBe(
    `http://x.org/?, ${ours}mine`,
  )
})
