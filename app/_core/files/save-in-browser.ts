import { http } from '../http/client'

/**
 * Saves a file of a service among the browser's downloads. A plain link is not enough: the browser would open
 * a file of another host in place of the app.
 */
export async function saveInBrowser(
  name: string,
  address: string,
  onPercent?: (percent: number) => void,
): Promise<undefined> {
  const { data } = await http.get(address, {
    responseType: 'blob',
    expects: (body) => (body instanceof Blob ? body : undefined),
    ignoreHttpQueue: true,
    onDownloadProgress: ({ loaded, total }) =>
      total && onPercent?.(Math.floor((loaded * 100) / total)),
  })
  const link = document.createElement('a')
  link.href = URL.createObjectURL(data)
  link.download = name
  link.click()
  // The browser reads the URL after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
