import { http } from '../http/client'
import { patience } from '../http/end-of-patience'

/**
 * Hands a file of a service to the browser's downloads. A link to it would not do: of another host, it
 * opens in place of the app.
 */
export async function saveInBrowser(
  name: string,
  address: string,
  onPercent?: (percent: number) => void,
): Promise<undefined> {
  // A file takes the time that it needs, as long as something of it comes.
  const silence = new AbortController()
  const wait = () => setTimeout(() => silence.abort(), patience)
  let alarm = wait()

  const { data } = await http
    .get(address, {
      signal: silence.signal,
      responseType: 'blob',
      expects: (body) => (body instanceof Blob ? body : undefined),
      ignoreHttpQueue: true,
      onDownloadProgress({ loaded, total }) {
        clearTimeout(alarm)
        alarm = wait()
        if (total) onPercent?.(Math.floor((loaded * 100) / total))
      },
    })
    .finally(() => clearTimeout(alarm))
  const link = document.createElement('a')
  link.href = URL.createObjectURL(data)
  link.download = name
  link.click()
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
