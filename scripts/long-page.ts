/*
 * Measures the opening of a long page without the scenes' helpers: it drives the browser by itself
 * and changes the page through the URL's hash. The long page must be in the records before the app
 * asks for it. The code from `open` runs inside the page and counts from the end of the newest
 * answer for that path.
 */
import { setTimeout as wait } from 'node:timers/promises'
import type { Platform } from '../platform/platform.ts'
import { localDeployment } from '../settings/deployment.ts'
import { openPhone, type Send } from './devtools.ts'

const section = `<h2>Before midnight</h2>
<p style="color: teal">Walk the corridor <strong>once</strong> without doing anything: you hear more
than you see. <a href="https://example.org/night?page=1" target="_blank">More on that</a>, for all who
work at {{ hub.content.name }}.</p>
<ul><li>Lay out what you need at three.</li><li>Who was restless? Sit with them first.</li></ul>`

const widget = `<cavora-wiki-page><content-after><p>By colleagues</p></content-after></cavora-wiki-page>`

const widgets = 50
const sections = 540

const text = Array.from(
  { length: sections },
  (_, index) => (index < widgets ? widget : '') + section,
).join('')
const html = `<p id="begin"></p>${text}<p id="end"></p>`

/** Runs in the page: opens one of the hub's pages, and tells how long after its answer a part stood, in ms. */
const open = (path: string, part: string) => `(async () => {
  location.hash = '/demo/be/en/pages/${path}'
  while (!document.querySelector('${part}')) await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  await new Promise((resolve) => setTimeout(resolve))
  const answer = performance.getEntriesByName('${localDeployment.CAVORA_API_HOST}/qln/v2/hubs/demo/pages/${path}').at(-1)
  return performance.now() - answer.responseEnd
})()`

/** Opens a long page from a short one, then once more. */
export async function measureLongPage(send: Send, { records }: Platform) {
  const [about] = records.pages
  const content = { title: 'Long', content: html }
  records.pages.push({ ...about!, id: 1, slug: 'long', content })

  const { inPage, run, close } = await openPhone(send, { slowdown: 1 })
  await inPage('Page.navigate', {
    url: `${localDeployment.CAVORA_CLIENT_HOST}/#/demo/be/en/pages/faq`,
  })
  // Gives the app a fixed time to start, so that its start does not count in the first figure.
  await wait(3000)
  // Once the part is in the document, `open` waits for one more frame and a task after it, so the
  // time includes the drawing.
  const first = await run<number>(open('long', '#user-content-begin'))
  // The hash already has this value, so nothing opens again: the time to the end counts from the
  // same answer as `first`.
  const whole = await run<number>(open('long', '#user-content-end'))
  // Without this detour the hash would stay the same, and the next line would not open the page
  // anew.
  await run(open('faq', 'details'))
  const again = await run<number>(open('long', '#user-content-begin'))
  await close()
  return { size: Math.round(html.length / 1000), widgets, first, again, whole }
}
