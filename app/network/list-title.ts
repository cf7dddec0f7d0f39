import type { Maybe } from '@/_core/kernel/optional'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** In characters. The name of a longer place would push the name of the list out of the title bar. */
const longest = 24

const shorten = (place: Maybe<string>) =>
  place && place.length > longest ? `${place.slice(0, longest).trim()}…` : place

/** Sets the title to the place and the name of a list, for example "The corridor - Global Feed". */
export const useListTitle = (parts: () => [place: Maybe<string>, list: Maybe<string>]) =>
  useScreenTitle(() => {
    const [place, list] = parts()
    return [shorten(place), list].filter(Boolean).join(' - ')
  })
