import { watchEffect } from 'vue'
import { translate } from '../i18n/translate'
import { scope } from '../kernel/scope'
import { Metadata } from './metadata'
import './navigation-record'

/**
 * Sets the title of the current screen, in its title bar and in the document. `title` is the key of a text,
 * or a function that returns the title, which is updated reactively. In the document, the name of the hub
 * follows, or the result of `suffix`. If `suffix` is null, nothing follows.
 */
export function useScreenTitle(
  title: string | (() => string),
  suffix: (() => string) | null = hubName,
) {
  watchEffect(() => {
    const text = typeof title === 'string' ? translate(title) : title()
    scope.state.title = text
    Metadata().title([text, suffix?.()].filter(Boolean).join(' | '))
  })
}

const hubName = () => scope.hub?.content?.name ?? ''
