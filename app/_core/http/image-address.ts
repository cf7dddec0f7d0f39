import { ENVIRONMENT } from '../config/environment'

/** The address of a picture, given the id of its file; the image host cuts it as asked: { width: 390 }. */
export function imageAddress(file: number, cut: Record<string, string | number>) {
  const query = Object.entries(cut).map(([name, value]) => `${name}=${value}`)
  return `${ENVIRONMENT.cdn.images}/${file}/view?${query.join('&')}`
}

/** What an <img> as wide as the screen needs: on dense screens it takes the finer one. */
export function screenWideImage(file: number) {
  const width = window.innerWidth
  const fine = imageAddress(file, { width: 2 * width })
  return { src: imageAddress(file, { width }), srcset: `${fine} 2x` }
}
