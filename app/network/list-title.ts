import type { Maybe } from '@/_core/kernel/optional'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** Where a list is, and which one: "The corridor - Global Feed". */
export const useListTitle = (parts: () => Maybe<string>[]) =>
  useScreenTitle(() => parts().filter(Boolean).join(' - '))
