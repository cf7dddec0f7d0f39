import { localDeployment } from '../../settings/deployment.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The web pages from another host that open inside the app, such as the file picker. */
export const components = service()

const parameters = [
  'types',
  'modules',
  'upload',
  'url',
  'files',
  'client_id',
  'access_token',
  'language',
]

components.get('/filepicker', (c) => {
  if (c.req.query('key') !== localDeployment.CAVORA_FILEPICKER_KEY) refuse(403, 'ACCESS_DENIED')
  const missing = parameters.find((name) => c.req.query(name) === undefined)
  if (missing) refuse(400, 'BAD_REQUEST', missing)
  return c.html(filepicker)
})

/**
 * The page of the file picker. It uploads the file that the user chooses, with a session token that it
 * requests from the app.
 */
const filepicker = `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>File picker</title>
  <body style="margin: 2rem; font: 1rem/1.6 system-ui">
    <p><label>Choose a file <input type="file" /></label></p>
    <p><button>Close</button></p>
    <p role="alert"></p>
    <script type="module">
      const files = '${localDeployment.CAVORA_API_HOST}/files/v2'
      const settings = new URLSearchParams(location.search)
      const path = /path:([^,]*)/.exec(settings.get('upload'))?.[1] ?? '/'
      const tell = (message) => parent.postMessage(JSON.stringify(message), '*')
      let session = {}

      addEventListener('message', ({ data }) => (session = JSON.parse(data)))
      parent.postMessage('REQUESTING_TOKEN', '*')

      async function ask(address, options) {
        const headers = { Authorization: 'Bearer ' + session.access_token, 'Content-Type': 'application/json' }
        const answer = await fetch(files + address, { headers, ...options })
        if (!answer.ok) throw new Error('The file could not be stored: ' + answer.status)
        return answer.json()
      }

      document.querySelector('input').onchange = async ({ target }) => {
        try {
          const [file] = target.files
          const { token, url } = await ask('/issue-upload-signature')
          await fetch(url, { method: 'PUT', body: file, headers: { 'Content-Type': file.type || 'application/octet-stream' } })
          const body = JSON.stringify({ token, filename: file.name })
          const records = await ask('/files?path=' + encodeURIComponent(path), { method: 'POST', body })
          const chosen = records.map(({ id, filename, url, type, extension }) => ({ id, name: filename + extension, url, type, extension }))
          tell({ type: 'filepickerUrl', files: chosen })
        } catch (error) {
          document.querySelector('[role=alert]').textContent = error.message
        }
      }
      document.querySelector('button').onclick = () => tell({ type: 'filepickerCloseModal' })
    </script>
  </body>
</html>
`
