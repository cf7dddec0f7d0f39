import { localDeployment } from '../../settings/deployment.ts'

/** Escapes a text for use in HTML. */
export const escaped = (text: string) =>
  text.replace(/[<&"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

export const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')

const listItems = (items: string[]) => items.map((item) => `<li>${item}</li>`).join('')

export const list = (...items: string[]) => `<ul>${listItems(items)}</ul>`

export const numbered = (...items: string[]) => `<ol>${listItems(items)}</ol>`

export const quotation = (text: string, speaker: string) =>
  `<blockquote><p>“${text}”</p><footer>${speaker}</footer></blockquote>`

const pictureAddress = (id: number) => `${localDeployment.CAVORA_IMAGES_HOST}/${id}/view?width=640`

export const picture = (id: number, alt: string) => `<img src="${pictureAddress(id)}" alt="${alt}">`

/** Returns the markup of a video, as the page editor of a hub writes it. */
export const video = (id: number) =>
  `<p><span class="ta-insert ta-insert-video orvane"><img src="${localDeployment.CAVORA_IMAGES_HOST}/${id}/view?format=thumbnail"></span></p>`

/** Returns the markup of a row of pictures that scrolls sideways. */
export const strip = (...pictures: [id: number, alt: string][]) => {
  const images = pictures.map(
    ([id, alt]) => `<img src="${pictureAddress(id)}" alt="${alt}" width="272">`,
  )
  return `<has-scroll><p style="width: 53rem">${images.join(' ')}</p></has-scroll>`
}

/** Returns the markup of a link to another page, as the page editor of a hub writes it. */
export const pageLink = (pagePath: string, text: string) => {
  const state = JSON.stringify({ name: 'app.pages', parameters: { pagePath } })
  return `<internal-link state='${state}'>${text}</internal-link>`
}

export const desk = '<a href="mailto:desk@example.org">desk@example.org</a>'
