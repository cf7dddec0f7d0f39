import { Clipboard } from '@capacitor/clipboard'
import { service } from '../kernel/service'

const ignore = () => undefined

/** The system's clipboard; there may be none, or the user forbids it. */
export const AppClipboard = service('AppClipboard', () => ({
  /** Tells whether it has worked. */
  copy: (text: string) =>
    Clipboard.write({ string: text }).then(
      () => true,
      () => false,
    ),
  paste: () => Clipboard.read().then(({ value }) => value, ignore),
  clear: () => Clipboard.write({ string: '' }).catch(ignore),
}))
