import { APP_NETWORK } from '@/_core/data/social/app-network'

export interface Person {
  id: string
  label: string
}

/** A stretch of the text that reads "@" and the label. */
export type Mention = Person & { start: number }

/** What the field shows, and which stretches of that are mentions, from the first to the last. */
export interface MentionText {
  text: string
  mentions: Mention[]
}

const endOf = ({ start, label }: Mention) => start + 1 + label.length

/** In turns, plain text and a mention. */
export function piecesOf({ text, mentions }: MentionText) {
  let end = 0
  const pieces = mentions.flatMap((mention): { text: string; mention?: Mention }[] => {
    const before = text.slice(end, mention.start)
    end = endOf(mention)
    return [{ text: before }, { text: `@${mention.label}`, mention }]
  })
  return [...pieces, { text: text.slice(end), mention: undefined }]
}

/** The form in which it is stored. */
export const encode = (shown: MentionText) =>
  piecesOf(shown)
    .map(({ text, mention }) => (mention ? `@[${mention.label}:${mention.id}]` : text))
    .join('')

export function decode(body: string): MentionText {
  const mentions: Mention[] = []
  let dropped = 0
  const text = body.replace(APP_NETWORK.patterns.mention, (stored, label, id, start) => {
    if (!id) return stored
    mentions.push({ id, label, start: start - dropped })
    dropped += stored.length - 1 - label.length
    return `@${label}`
  })
  return { text, mentions }
}

/** Mentions behind the stretch move along; one that it touches is plain text from then on. */
function replace(shown: MentionText, start: number, end: number, put: string): MentionText {
  const shift = put.length - (end - start)
  return {
    text: shown.text.slice(0, start) + put + shown.text.slice(end),
    mentions: shown.mentions
      .filter((mention) => endOf(mention) <= start || mention.start >= end)
      .map((one) => (one.start >= end ? { ...one, start: one.start + shift } : one)),
  }
}

/**
 * After the user has changed the text in whatever way. A phone's keyboard writes whole words anew, so
 * only what differs counts; the caret, which stands behind the change, tells which of two like letters is new.
 */
export function edit(shown: MentionText, text: string, caret: number): MentionText {
  const old = shown.text
  let tail = 0
  while (tail < text.length - caret && old.at(-1 - tail) === text.at(-1 - tail)) tail++
  let head = 0
  while (head < Math.min(old.length, text.length) - tail && old[head] === text[head]) head++
  return replace(shown, head, old.length - tail, text.slice(head, text.length - tail))
}

const searchPattern = /(?:^|\s)@([\p{L}\p{M}\d_]+(?: [\p{L}\p{M}\d_]+)?)$/u

export interface Search {
  q: string
  start: number
  end: number
}

/** The name that is being typed before the caret. */
export function searchAt({ text, mentions }: MentionText, caret: number): Search | undefined {
  const q = searchPattern.exec(text.slice(0, caret))?.[1]
  if (!q) return undefined
  const start = caret - q.length - 1
  return mentions.some((mention) => mention.start === start) ? undefined : { q, start, end: caret }
}

/** Puts a person, and a blank to go on from, in the place of what was typed. */
export function choose(shown: MentionText, { start, end }: Search, person: Person) {
  const put = `@${person.label} `
  const { text, mentions } = replace(shown, start, shown.text[end] === ' ' ? end + 1 : end, put)
  const all = [...mentions, { ...person, start }].sort((one, other) => one.start - other.start)
  return { shown: { text, mentions: all }, caret: start + put.length }
}
