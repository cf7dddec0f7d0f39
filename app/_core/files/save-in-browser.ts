import { http } from '../http/client'

/**
 * Hands a file of a service to the browser's downloads. A link to it would not do: of another host, it
 * opens in place of the app.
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
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
