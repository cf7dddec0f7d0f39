// @vitest-environment jsdom
import { createApp, h, nextTick, ref } from 'vue'
import { beforeEach, expect, it } from 'vitest'
import { pretendToken } from '../session/session.testing'
import RichText from './rich-text.vue'

const api = 'http://api.localhost:8100'
beforeEach(() => void pretendToken('mine'))

function show(html: () => string | null) {
  const page = document.createElement('div')
  createApp(() => h(RichText, { html: html() })).mount(page)
  return () => page.firstElementChild!.innerHTML.replaceAll('&amp;', '&')
}

it.each([
  '<p>5 m<sup>2</sup> of <b>care</b></p><ol start="3"><li><a href="https://x.org/">a</a></li></ol>',
  '<p style="color: rgb(1, 2, 3); text-align: center;">a</p>',
  '<p title="{{ user.email }}">{{ 1 + 1 }}</p>',
  `<img src="${api}/qln/v2/hubs/demo/leave?access_token=">`,
  `<a href="${api}/files/v1/55/view?access_token=">a</a>`,
  `<a link-external="" href="${api}/policy">a</a>`,
])('does not change safe rich text: %s', (html) => expect(show(() => html)()).toBe(html))

it.each([
  ['scripts', '<script>a()</script><a href="javascript:a()" onclick="a()">a</a>', '<a>a</a>'],
  ['widgets', '<cavora-library>a</cavora-library><p view-file="55">b</p>', 'a<p>b</p>'],
  ['iframes', '<iframe src="https://x.org/">a</iframe>', ''],
  ['SVG drawings', '<svg><rect mask="url(https://x.org/)"/></svg>', ''],
  ['forms', '<form><input name="childNodes">a</form>', 'a'],
  ['CSS classes', '<p class="ion-page">a</p>', '<p>a</p>'],
  [
    'ids that could clash with those of the app, by adding a prefix',
    '<p id="frame">a</p>',
    '<p id="user-content-frame">a</p>',
  ],
  [
    "the class of a link, but not its mark to open in the system's browser",
    `<a class="ion-page external-link" href="${api}/policy">a</a>`,
    `<a href="${api}/policy" system-browser-link="">a</a>`,
  ],
  [
    'background images of tables',
    '<table background="https://x.org/"></table>',
    '<div class="table-scroll"><table></table></div>',
  ],
  [
    'styles that could load a URL or cover the app',
    '<p style="position: fixed; background: url(a); color: red; --a: b; border: var(--a)">a</p>',
    '<p style="color: red;">a</p>',
  ],
  [
    'automatic playback of videos',
    '<video autoplay controls></video>',
    '<video controls=""></video>',
  ],
])('removes unsafe content from rich text: %s', (_, html, expected) =>
  expect(show(() => html)()).toBe(expected),
)

it('loads the pictures in rich text from the image host, with the session token, if they are files of the platform', () => {
  expect(show(() => `<img src="${api}/files/v1/55/view">`)()).toBe(
    '<img src="http://images.localhost:8100/55/view?access_token=mine&quality=100">',
  )
})

it('updates a rich text when its HTML changes', async () => {
  const html = ref<string | null>(null)
  const shown = show(() => html.value)
  expect(shown()).toBe('')
  html.value = '<b>a</b>'
  await nextTick()
  expect(shown()).toBe('<b>a</b>')
})
