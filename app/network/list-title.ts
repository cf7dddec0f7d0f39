import type { Maybe } from '@/_core/kernel/optional'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/**
 * The number of characters after which the name of a network or feed is cut off in the title. Otherwise the
 * name of the list would not fit.
 */
const maxLength = 24

const shorten = (name: Maybe<string>) =>
  name && name.length > maxLength ? `${name.slice(0, maxLength).trim()}…` : name

/**
 * Sets the screen's title to the name of a network or feed, followed by the name of the list, for example
 * "The corridor - Global Feed".
 */
export const useListTitle = (parts: () => [place: Maybe<string>, list: Maybe<string>]) =>
  useScreenTitle(() => {
    const [name, list] = parts()
    return [shorten(name), list].filter(Boolean).join(' - ')
  })
