import { localDeployment } from '../../settings/deployment.ts'

export const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')

export const list = (...items: string[]) =>
  `<ul>${items.map((item) => `<li>${item}</li>`).join('')}</ul>`

export const picture = (id: number, alt: string) =>
  `<img src="${localDeployment.CAVORA_IMAGES_HOST}/${id}/view?width=640" alt="${alt}">`

/** A link to another page, as the hub's editor writes it. */
export const pageLink = (pagePath: string, text: string) => {
  const state = JSON.stringify({ name: 'app.pages', parameters: { pagePath } })
  return `<internal-link state='${state}'>${text}</internal-link>`
}

export const desk = '<a href="mailto:desk@example.org">desk@example.org</a>'
