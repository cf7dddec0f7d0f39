import { beforeEach, expect, it } from 'vitest'
import { pretendToken } from '../session/session.testing'
import { addTokenToAttribute } from './add-token-to-attribute'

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
])('adds no token to a file URL that is part of a foreign URL: %j', (style) => {
  expect(addTokenToAttribute('p', 'style', style)).toBe(style)
})

it('separates the URLs of a srcset with whitespace that browsers recognise', () => {
  expect(addTokenToAttribute('img', 'srcset', `http://x.org/?\u00a0,\u00a0${ours}`)).toBe(
    `http://x.org/?, ${ours}mine`,
  )
})
