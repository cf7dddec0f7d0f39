import { watchEffect } from 'vue'
import { translate } from '../i18n/translate'
import { scope } from '../kernel/scope'
import { Metadata } from './metadata'
import './navigation-record'

/**
 * Names the screen that is being set up, in its bar and in the document: the text of a key, or what
 * a function gives. It follows the language and what it is made of. The document also names whose
 * screen it is, unless `owner` is null.
 */
export function useScreenTitle(
  title: string | (() => string),
  owner: (() => string) | null = hubName,
) {
  watchEffect(() => {
    const text = typeof title === 'string' ? translate(title) : title()
    scope.state.title = text
    Metadata().title([text, owner?.()].filter(Boolean).join(' | '))
  })
}

const hubName = () => scope.hub?.content?.name ?? ''
