import { onScopeDispose, watchEffect } from 'vue'
import { translate } from '../i18n/translate'
import { scope } from '../kernel/scope'
import { Metadata } from './metadata'
import './navigation-record'

/** The titles of the open screens, the innermost last. */
const openTitles: symbol[] = []

/**
 * Sets the title of the current screen, in its title bar and in the document. `title` is the key of a text,
 * or a function that returns the title, which is updated reactively. In the document, the name of the hub
 * follows, or the result of `suffix`. If `suffix` is null, nothing follows.
 */
export function useScreenTitle(
  title: string | (() => string),
  suffix: (() => string) | null = hubName,
) {
  const own = Symbol()
  openTitles.push(own)
  onScopeDispose(() => openTitles.splice(openTitles.indexOf(own), 1), true)
  watchEffect(() => {
    const text = typeof title === 'string' ? translate(title) : title()
    const documentTitle = [text, suffix?.()].filter(Boolean).join(' | ')
    // A parent screen must not replace the title of the screen inside it, for example when the hub is loaded again.
    if (openTitles.at(-1) !== own) return
    scope.state.title = text
    Metadata().title(documentTitle)
  })
}

const hubName = () => scope.hub?.content?.name ?? ''
