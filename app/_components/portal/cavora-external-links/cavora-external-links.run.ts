import { loadLibraryView } from '@/_components/media/library-file-view/library-file-view.modal'
import { ENVIRONMENT } from '@/_core/config/environment'
import { readOutsideAddress } from '@/_core/http/address'
import { readFileId } from '@/_core/http/file-address'
import { ModalService } from '@/_core/ui/modal-service'
import { CavoraExternalLinks } from './cavora-external-links'

/**
 * The URL schemes that links may have. Others could run code or open other apps without asking. "blob:" is
 * allowed because the app itself creates such URLs.
 */
const allowedSchemes = ['http:', 'https:', 'ftp:', 'mailto:', 'tel:', 'blob:']

/** Checks each link that the user taps, whether it comes from the app, a page or a post. */
export function runExternalLinks() {
  CavoraExternalLinks()
  // Use the capture phase, so that no click handler can stop the event first. In a browser, links can also be
  // opened with `auxclick` and `contextmenu`.
  for (const eventName of ['click', 'auxclick', 'contextmenu'] as const) {
    document.addEventListener(eventName, checkLink, true)
  }
}

function checkLink(event: MouseEvent) {
  const link = event.composedPath().find(isLink)
  if (!link) return
  const href = link.getAttribute('href')!
  if (isBlockedLink(href)) {
    event.preventDefault()
    event.stopPropagation()
    return
  }
  const address = readOutsideAddress(href)
  if (!address || event.type !== 'click') return

  const { isExternal, set, ask, open } = CavoraExternalLinks()
  const fileId = readFileId(address.href)
  if (!allowedSchemes.includes(address.protocol)) event.preventDefault()
  else if (fileId) {
    // Open a link to a stored file in the app, which sends the session's token. The browser has no token, and
    // would get no access.
    event.preventDefault()
    void ModalService().open({ view: loadLibraryView, data: { files: [{ fileId }], position: 0 } })
  } else if (isExternal(address.href)) {
    event.preventDefault()
    set(address.href, link.getAttribute('target'))
    void ask()
  } else if (opensInBrowser(link)) {
    event.preventDefault()
    open(address.href)
  }
}

const isLink = (target: EventTarget): target is Element =>
  target instanceof Element && target.hasAttribute('href')

/**
 * Matches URLs that sign somebody in: URLs with a token, the redirect from the identity provider, and sign-in
 * or sign-up screens with the `reference` of the provider's user.
 */
const signInPattern = /access_token|\/authentication(\/+itsme|\b.*\breference=)/
/** Matches the path under which the native shell serves the phone's files. */
const phoneFilePattern = /\/_capacitor_/

/**
 * Whether a link is blocked, because it could sign the user in to another account or give an attacker access
 * to theirs. That includes downloaded files, which the native shell would show with the same rights as the
 * app.
 */
function isBlockedLink(link: string) {
  // The hosts whose links open in this app. On phones, links to the web client do so, too.
  const ownHosts = [location.host, new URL(ENVIRONMENT.api.clientUrl).host]
  try {
    const { host, href } = new URL(link, `https://${location.host}`)
    const address = unescape(href)
    return (
      ownHosts.includes(host) && (signInPattern.test(address) || phoneFilePattern.test(address))
    )
  } catch {
    return false
  }
}

/** Whether the link is marked to open in the browser, although it leads to a page of the platform. */
const opensInBrowser = (link: Element) =>
  link.getAttribute('class')?.includes('external-link') ||
  link.matches('[system-browser-link], [link-external]')
