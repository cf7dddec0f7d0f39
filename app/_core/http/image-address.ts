import { ENVIRONMENT } from '../config/environment'

/** The address of a picture, given the id of its file; the image host cuts it as asked: { width: 390 }. */
export function imageAddress(file: number, cut: Record<string, string | number>) {
  const query = Object.entries(cut).map(([name, value]) => `${name}=${value}`)
  return `${ENVIRONMENT.cdn.images}/${file}/view?${query.join('&')}`
}
