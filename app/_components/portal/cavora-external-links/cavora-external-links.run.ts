import { loadLibraryView } from '@/_components/media/library-file-view/library-file-view.modal'
import { readOutsideAddress } from '@/_core/http/address'
import { readFileId } from '@/_core/http/file-address'
import { ModalService } from '@/_core/ui/modal-service'
import { CavoraExternalLinks } from './cavora-external-links'

/** Other schemes would run code, or open other apps unasked. The app itself makes "blob" addresses. */
const schemes = ['http:', 'https:', 'ftp:', 'mailto:', 'tel:', 'blob:']

/** One guard for all links, whoever wrote them. */
export function runExternalLinks() {
  CavoraExternalLinks()
  // On its way down, before anybody can stop the tap.
  document.addEventListener('click', guard, true)
}

function guard(event: MouseEvent) {
  const link = event.composedPath().find(isLink)
  const address = link && readOutsideAddress(link.getAttribute('href')!)
  if (!address) return

  const { isExternal, set, ask, open } = CavoraExternalLinks()
  const fileId = readFileId(address.href)
  if (!schemes.includes(address.protocol)) event.preventDefault()
  else if (fileId) {
    // In the app, which has the right to see it: the address alone has none.
    event.preventDefault()
    void ModalService().open({ view: loadLibraryView, data: { files: [{ fileId }], position: 0 } })
  } else if (isExternal(address.href)) {
    event.preventDefault()
    set(address.href, link.getAttribute('target'))
    void ask()
  } else if (isMarked(link)) {
    event.preventDefault()
    open(address.href)
  }
}

const isLink = (target: EventTarget): target is Element =>
  target instanceof Element && target.hasAttribute('href')

/** Some pages of the platform are made for a browser. */
const isMarked = (link: Element) =>
  link.getAttribute('class')?.includes('external-link') ||
  link.matches('[system-browser-link], [link-external]')
