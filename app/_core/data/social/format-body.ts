import { APP_NETWORK } from './app-network'

/** A part of a post's body. `text` is displayed as it is, never as HTML. */
export type BodyPiece =
  | { kind: 'text'; text: string }
  | { kind: 'mention'; text: string; contactsId: string }
  | { kind: 'hashtag'; text: string; hashtag: string }
  | { kind: 'address'; text: string }

type ReadLink = (match: RegExpExecArray) => BodyPiece | undefined

const readMention: ReadLink = ([, label, contactsId]) =>
  contactsId ? { kind: 'mention', text: `@${label}`, contactsId } : undefined

const readHashtag: ReadLink = ([, plain, bracketed]) => {
  const hashtag = (plain ?? bracketed)!
  return { kind: 'hashtag', text: `#${hashtag}`, hashtag }
}

const readAddress: ReadLink = ([text]) => ({ kind: 'address', text })

/** Splits a text at its links of one kind. Leaves pieces that are already links unchanged. */
const linking = (pattern: RegExp, readLink: ReadLink) => (piece: BodyPiece) => {
  if (piece.kind !== 'text') return [piece]
  const pieces: BodyPiece[] = []
  let end = 0
  for (const match of piece.text.matchAll(pattern)) {
    const link = readLink(match)
    if (!link) continue
    pieces.push({ kind: 'text', text: piece.text.slice(end, match.index) }, link)
    end = match.index + match[0].length
  }
  pieces.push({ kind: 'text', text: piece.text.slice(end) })
  return pieces.filter(({ text }) => text)
}

export function formatBody(text: string): BodyPiece[] {
  const { mention, hashtag, externalLink } = APP_NETWORK.patterns
  const whole: BodyPiece[] = [{ kind: 'text', text }]
  return whole
    .flatMap(linking(mention, readMention))
    .flatMap(linking(hashtag, readHashtag))
    .flatMap(linking(externalLink, readAddress))
}
