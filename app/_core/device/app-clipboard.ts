import { Clipboard } from '@capacitor/clipboard'
import { service } from '../kernel/service'

const ignore = () => undefined

/** The system's clipboard; where there is none, or the user forbids it, nothing happens. */
export const AppClipboard = service('AppClipboard', () => ({
  copy: (text: string) => Clipboard.write({ string: text }).catch(ignore),
  paste: () => Clipboard.read().then(({ value }) => value, ignore),
  clear: () => Clipboard.write({ string: '' }).catch(ignore),
}))
