import type { Maybe } from '@/_core/kernel/optional'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** In characters: a longer one would push the name of the list out of the bar. */
const longest = 24

const shorten = (place: Maybe<string>) =>
  place && place.length > longest ? `${place.slice(0, longest).trim()}…` : place

/** Where a list is, and which one: "The corridor - Global Feed". */
export const useListTitle = (parts: () => [place: Maybe<string>, list: Maybe<string>]) =>
  useScreenTitle(() => {
    const [place, list] = parts()
    return [shorten(place), list].filter(Boolean).join(' - ')
  })
