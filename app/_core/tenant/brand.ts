import { imageAddress } from '../http/file-address'
import type { Maybe } from '../kernel/optional'
import { Authentication } from '../session/authentication'

/** Shows the picture and the name of the hub, or of the build's only course, on the sign-in screens. */
export function showBrand(picture: Maybe<number>, name: string) {
  if (!picture) return
  const logo = imageAddress(picture, { format: 'thumbnail', height: 80 })
  Authentication().setOptions({ brand: { logo, name } })
}
