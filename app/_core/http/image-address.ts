import { ENVIRONMENT } from '../config/environment'

/** How the services cut a picture: { width: 390, smart: true }. */
type Cut = Record<string, string | number | boolean>

const withQuery = (address: string, cut: Cut) => {
  const query = Object.entries(cut).map(([name, value]) => `${name}=${value}`)
  return `${address}?${query.join('&')}`
}

/** The address of a picture, given the id of its file. */
export const imageAddress = (file: number, cut: Cut) =>
  withQuery(`${ENVIRONMENT.cdn.images}/${file}/view`, cut)

/** The address of a person's portrait, given the id of their profile. */
export const avatarAddress = (profile: number, cut: Cut) =>
  withQuery(`${ENVIRONMENT.api.profileV2}/${profile}/avatar`, cut)

/** What an <img> as wide as the screen needs: on dense screens it takes the finer one. */
export function screenWideImage(file: number) {
  const width = window.innerWidth
  const fine = imageAddress(file, { width: 2 * width })
  return { src: imageAddress(file, { width }), srcset: `${fine} 2x` }
}
