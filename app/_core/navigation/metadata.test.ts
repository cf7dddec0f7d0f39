// @vitest-environment jsdom
import { existsSync } from 'node:fs'
import { expect, it } from 'vitest'
import { Metadata } from './metadata'

const links = (rel: string) =>
  [...document.querySelectorAll(`head link[rel="${rel}"]`)].map((link) => link.getAttribute('href'))

it('replaces the earlier links to the page, its icons and its other languages in the head of the document', () => {
  const { canonical, lang, media } = Metadata()
  for (const screen of ['news', 'tags']) canonical(`http://app/#/demo/be/en/${screen}`)
  expect(links('canonical')).toEqual(['http://app/#/demo/be/en/tags'])

  for (const mediaId of [1, 2]) media({ mediaId })
  expect(links('apple-touch-icon')).toHaveLength(9)
  expect(links('icon')).toHaveLength(5)
  expect(links('icon')[0]).toMatch(/\/files\/v1\/2\/view\/\?width=32&smart=true$/)

  lang({ hub: 'demo', country: 'be', languages: ['nl', 'fr'] })
  lang({ hub: 'demo', country: 'be', languages: ['en'] })
  lang({ hub: 'demo', country: 'be', languages: [] })
  expect(links('alternate')).toEqual(['demo/be/en', 'demo'])
})

it('uses icon files of the app if the hub has no icon', () => {
  Metadata().media()
  const icons = [...links('apple-touch-icon'), ...links('icon')]
  expect(icons.filter((file) => existsSync(`public/${file}`))).toHaveLength(14)
})
