import { Clipboard } from '@capacitor/clipboard'
import { service } from '../kernel/service'

const ignore = () => undefined

/** The system's clipboard. There may be none, or the user may deny access. */
export const AppClipboard = service('AppClipboard', () => ({
  /** Returns whether the text was copied. */
  copy: (text: string) =>
    Clipboard.write({ string: text }).then(
      () => true,
      () => false,
    ),
  paste: () => Clipboard.read().then(({ value }) => value, ignore),
  clear: () => Clipboard.write({ string: '' }).catch(ignore),
}))
