import { onTestFinished } from 'vitest'
import { I18NEN, type Texts } from '@/_core/i18n/english'
import { textsInUse } from '@/_core/i18n/translate'

const isInCapitals = (text: string) => /[A-Z]/.test(text) && !/[a-z]/.test(text)
const keyOfSeveralWords = /\b[A-Z][A-Z\d.]*_[A-Z\d_.]+\b/g

/**
 * Returns a function that finds translation keys, such as "PULL_TO_REFRESH", that a view shows in place of
 * their texts.
 */
export function watchKeys() {
  const asked = new Set<string>()
  textsInUse.value = new Proxy<Texts>({}, { get: (_, key) => void asked.add(String(key)) })
  onTestFinished(() => void (textsInUse.value = {}))

  return (pieces: string[]) => {
    const english = I18NEN.value
    const lacking = [...asked].filter((key) => isInCapitals(key) && !Object.hasOwn(english, key))
    return pieces.flatMap((piece) => [
      ...lacking.filter((key) => piece.includes(key)),
      // Also find keys that the view shows without trying to translate them.
      ...(piece.match(keyOfSeveralWords) ?? []),
      ...(isInCapitals(piece) && (english[piece] ?? piece) !== piece ? [piece] : []),
    ])
  }
}
