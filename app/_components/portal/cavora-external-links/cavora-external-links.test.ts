// @vitest-environment jsdom
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { ENVIRONMENT } from '@/_core/config/environment'
import { ModalService } from '@/_core/ui/modal-service'
import { CavoraExternalLinks } from './cavora-external-links'
import { runExternalLinks } from './cavora-external-links.run'

const { hostname } = ENVIRONMENT.api
const asked = vi.fn((_url?: string) => Promise.resolve())
const opened = vi.fn()

beforeAll(() => {
  const links = CavoraExternalLinks()
  const ask = () => asked(links.get().url)
  CavoraExternalLinks.replace({ ...links, ask, open: opened })
  runExternalLinks()
})
afterEach(() => vi.clearAllMocks())

/**
 * Taps a link. Returns "the app" if the app follows the link itself. Otherwise returns the URL in the
 * confirmation dialog and the URL opened in the browser, separated by " | ". Either can be empty.
 */
function tap(link: string) {
  document.body.innerHTML = link
  let isTaken = false
  document.body.onclick = (event) => {
    isTaken = event.defaultPrevented
    event.preventDefault()
  }
  document.querySelector<HTMLElement>('b')!.click()
  if (!isTaken) return 'the app'
  return [asked, opened]
    .map(({ mock }) => mock.calls.map(([address]) => address).join())
    .join(' | ')
}

it.each([
  ['https://x.org/a?b=1', 'https://x.org/a?b=1 | '],
  ['ftp://x.org/a.pdf', 'ftp://x.org/a.pdf | '],
  ['//x.org', 'https://x.org/ | '],
  ['/\\x.org', 'https://x.org/ | '],
  [`https://${hostname}.x.org/`, `https://${hostname}.x.org/ | `],
  [`https://api.${hostname}/`, 'the app'],
  [`https://${hostname}/`, 'the app'],
  ['#/demo/be/en/news', 'the app'],
  ['/demo/be/en/news', 'the app'],
  ['', 'the app'],
  ['https://', 'the app'],
  ['mailto:desk@x.org', 'the app'],
  ['tel:+32 2 123', 'the app'],
  ['javascript:steal()', ' | '],
  ['data:text/html,a', ' | '],
  ['intent://x#Intent;end', ' | '],
])(
  'a tap on a link to "%s" opens "%s" ("URL in the confirmation dialog | URL in the browser", or "the app" if the app follows the link)',
  (href, outcome) => {
    expect(tap(`<a href="${href}"><i><b></b></i></a>`)).toBe(outcome)
  },
)

const { host } = new URL(ENVIRONMENT.api.clientUrl)
const back = '/demo/be/en/authentication/itsme'

it.each([
  ['/demo/be/en?access_token=x', false],
  ['#/demo/be/en/news#access%5Fto\nken=x', false],
  [`${back}?code=x`, false],
  [`${back}/a/b?code=x`, false],
  ['/demo/be/en/nowhere/../authentication//itsme?code=x', false],
  ['\\demo\\be\\en\\authentication\\itsme?code=x', false],
  ['/demo/be/en/authentication?provider=itsme&reference=x', false],
  [`${location.origin}/#/demo/be/en?access_token=x`, false],
  [`//${host}/#/demo/be/en?access_token=x`, false],
  [`/\\${host}${back}?code=x`, false],
  ['/_capacitor_file_/data/user/0/app/files/library/invitation.html', false],
  [`https://me@${location.host}/a/../%5Fcapacitor_content_/invitation.html`, false],
  [`${location.origin}/#/demo/be/en/news`, true],
  ['/demo/be/en/authentication/sign-up?inviteCode=x', true],
  ['/demo/be/en/search?q=code&reference=x', true],
  [`https://api.${hostname}/certificate?access_token=x`, true],
])(
  'blocks only links that sign the user in and links to downloaded files: a tap on %j is allowed: %s',
  (href, isAllowed) => {
    for (const mark of ['', 'class="external-link" target="_blank"']) {
      document.body.innerHTML = `<a ${mark}></a>`
      const link = document.querySelector('a')!
      link.setAttribute('href', href)
      const onClick = vi.fn((event: Event) => event.preventDefault())
      link.onclick = link.onauxclick = onClick
      link.click()
      link.dispatchEvent(new MouseEvent('auxclick', { cancelable: true }))
      expect(onClick).toHaveBeenCalledTimes(isAllowed ? 2 : 0)
    }
  },
)

it.each([
  ['class="btn cavora-external-link"'],
  ['system-browser-link'],
  ['link-external'],
  ['system-browser-link class="external-link"'],
])('opens a link to the platform in the browser, and only once, if marked with %s', (mark) => {
  const address = `https://api.${hostname}/certificate`
  expect(tap(`<a href="${address}" ${mark}><b></b></a>`)).toBe(` | ${address}`)
  expect(tap(`<a href="https://x.org/" ${mark}><b></b></a>`)).toContain('https://x.org/ | ')
})

it('opens a link to a stored file in the viewer of the app, not in the browser', () => {
  const open = vi.fn()
  ModalService.replace({ open })
  const address = `${ENVIRONMENT.api.filesV1}/55/view?access_token=`
  expect(tap(`<a href="${address}" class="external-link" target="_blank"><b></b></a>`)).toBe(' | ')
  expect(open.mock.calls).toMatchObject([[{ data: { files: [{ fileId: 55 }] } }]])
})

it('remembers the URL and the target window of a tapped external link, to open it once the user confirms', () => {
  tap('<a href="https://x.org/" target="reader"><b></b></a>')
  expect(CavoraExternalLinks().get()).toEqual({ url: 'https://x.org/', target: 'reader' })
})

it.each([
  ['https://x.org', true],
  ['mailto:desk@x.org', true],
  ['/news', false],
  ['', false],
  [undefined, false],
])('checks whether "%s" is an absolute URL: %s', (text, isOne) => {
  expect(CavoraExternalLinks().isUrl(text)).toBe(isOne)
})
