import { APP_NETWORK } from '@/_core/data/social/app-network'

export interface Person {
  id: string
  label: string
}

/** A mention in a text: "@" and the name of a person or hashtag. `start` is the position of the "@". */
export type Mention = Person & { start: number }

/** The text as the field shows it, and the mentions in it, ordered by position. */
export interface MentionText {
  text: string
  mentions: Mention[]
}

const endOf = ({ start, label }: Mention) => start + 1 + label.length

/** Splits the text into pieces: plain text and mentions alternate, beginning and ending with plain text. */
export function splitAtMentions({ text, mentions }: MentionText) {
  let end = 0
  const pieces = mentions.flatMap((mention): { text: string; mention?: Mention }[] => {
    const before = text.slice(end, mention.start)
    end = endOf(mention)
    return [{ text: before }, { text: `@${mention.label}`, mention }]
  })
  return [...pieces, { text: text.slice(end), mention: undefined }]
}

/** Returns the text in the form in which it is stored, with mentions such as "@[Noor:41]". */
export const encode = (shown: MentionText) =>
  splitAtMentions(shown)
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

/** Replaces a part of the text. Mentions after it are moved, and those that it overlaps become plain text. */
function replaceRange(
  shown: MentionText,
  start: number,
  end: number,
  insertion: string,
): MentionText {
  const shift = insertion.length - (end - start)
  return {
    text: shown.text.slice(0, start) + insertion + shown.text.slice(end),
    mentions: shown.mentions
      .filter((mention) => endOf(mention) <= start || mention.start >= end)
      .map((one) => (one.start >= end ? { ...one, start: one.start + shift } : one)),
  }
}

/**
 * Updates the mentions after the user has edited the text. On-screen keyboards replace a whole word even if
 * only one letter is new, so only the characters that differ count as edited. The edit ends at the caret,
 * which tells which of two equal letters is the new one.
 */
export function updateMentions(shown: MentionText, text: string, caret: number): MentionText {
  const old = shown.text
  let tail = 0
  while (tail < text.length - caret && old.at(-1 - tail) === text.at(-1 - tail)) tail++
  let head = 0
  while (head < Math.min(old.length, text.length) - tail && old[head] === text[head]) head++
  return replaceRange(shown, head, old.length - tail, text.slice(head, text.length - tail))
}

const searchPattern = /(?:^|\s)@([\p{L}\p{M}\d_]+(?: [\p{L}\p{M}\d_]+)?)$/u

export interface Search {
  q: string
  start: number
  end: number
}

/** Returns the name that the user is typing after an "@", if the caret is at its end. */
export function searchAt({ text, mentions }: MentionText, caret: number): Search | undefined {
  const q = searchPattern.exec(text.slice(0, caret))?.[1]
  if (!q) return undefined
  const start = caret - q.length - 1
  return mentions.some((mention) => mention.start === start) ? undefined : { q, start, end: caret }
}

/** Replaces the typed name with a mention of the chosen person, followed by a space. */
export function insertMention(shown: MentionText, { start, end }: Search, person: Person) {
  const insertion = `@${person.label} `
  const { text, mentions } = replaceRange(
    shown,
    start,
    shown.text[end] === ' ' ? end + 1 : end,
    insertion,
  )
  const all = [...mentions, { ...person, start }].sort((one, other) => one.start - other.start)
  return { shown: { text, mentions: all }, caret: start + insertion.length }
}
