import { expect, it } from 'vitest'
import { formatBody } from './format-body'

/** Formats the body of a post as text, with each link and its target in braces. */
const shown = (body: string) =>
  formatBody(body)
    .map(({ kind, ...piece }) =>
      kind === 'text' ? piece.text : `{${Object.values(piece).join('|')}}`,
    )
    .join('')

it.each([
  ['@[Noor:41] and @[Zoë: #1:a-B]!', '{@Noor|41} and {@Zoë: #1|a-B}!'],
  ['@[open #tag\n@[Noor:41]', '@[open {#tag|tag}\n{@Noor|41}'],
  ['#[care:7] #care', '{#care|care} {#care|care}'],
  ['[see #care:today]', '[see {#care|care}:today]'],
  ['Go to HTTPS://a.example/x_y?z=1.', 'Go to {HTTPS://a.example/x_y?z=1}.'],
  ['ftp://a.example, javascript://a.example', '{ftp://a.example}, javascript://a.example'],
  ['http://a.example/#top', '{http://a.example/}{#top|top}'],
  ['<b>{{1+1}}</b>', '<b>{{1+1}}</b>'],
])('finds the mentions, hashtags and URLs in the post %j', (body, expected) =>
  expect(shown(body)).toBe(expected),
)

it.each(['@[', '@[a:b', '#[', 'http://a', 'http://a.b....'])(
  'formats a long post that repeats %j in less than two seconds',
  (part) => {
    const start = performance.now()
    formatBody(part.repeat(100_000))
    expect(performance.now() - start).toBeLessThan(2000)
  },
)
