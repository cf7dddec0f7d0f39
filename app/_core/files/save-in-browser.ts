import { http } from '../http/client'

/**
 * Saves a file of a service among the browser's downloads. A plain link to the file is not enough, because
 * the browser would show a file of another host in place of the app.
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
  // Revoke the URL of the file only after a minute, because the browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
