import { onTestFinished } from 'vitest'
import { I18NEN, type Texts } from '@/_core/i18n/english'
import { textsInUse } from '@/_core/i18n/translate'

const isInCapitals = (text: string) => /[A-Z]/.test(text) && !/[a-z]/.test(text)
const keyOfSeveralWords = /\b[A-Z][A-Z\d.]*_[A-Z\d_.]+\b/g

/** Returns a function that finds text keys shown in place of their texts, such as "PULL_TO_REFRESH". */
export function watchKeys() {
  const asked = new Set<string>()
  textsInUse.value = new Proxy<Texts>({}, { get: (_, key) => void asked.add(String(key)) })
  onTestFinished(() => void (textsInUse.value = {}))

  return (pieces: string[]) => {
    const english = I18NEN.value
    const lacking = [...asked].filter((key) => isInCapitals(key) && !Object.hasOwn(english, key))
    return pieces.flatMap((piece) => [
      ...lacking.filter((key) => piece.includes(key)),
      // Keys that were never looked up.
      ...(piece.match(keyOfSeveralWords) ?? []),
      ...(isInCapitals(piece) && (english[piece] ?? piece) !== piece ? [piece] : []),
    ])
  }
}
