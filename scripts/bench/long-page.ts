/*
 * Times how soon the app draws a very long page once its answer has arrived. The page joins the
 * platform's records before the app opens on a short page, so the start of the app is not
 * measured. One visit gives the times to its top and its end, and a second visit shows what a
 * repeated opening costs.
 */
import { go } from './actions.ts'
import { ms, type Scene } from './scene.ts'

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
/**
 * The selectors below find both markers with the prefix `user-content-`, so an id changed here
 * must change there too.
 */
const html = `<p id="begin"></p>${text}<p id="end"></p>`

const answer = '/hubs/demo/pages/long'

/** Measures a long page: opens it, leaves it for a short one, and opens it again. */
export const longPage: Scene = {
  about: `a hub's page of ${Math.round(html.length / 1000)} KB with ${widgets} widgets`,
  slowdown: 1,
  async measure({ phone, platform: { records } }) {
    const content = { title: 'Long', content: html }
    records.pages.push({ ...records.pages[0]!, id: 1, slug: 'long', content })
    await phone.open('pages/faq', 'details')

    const [first, whole] = await phone.fromAnswer(
      answer,
      go('pages/long'),
      '#user-content-begin',
      '#user-content-end',
    )
    await phone.show(go('pages/faq'), 'details')
    // This visit must send its request again: `fromAnswer` throws if the page is drawn without a
    // new answer.
    const [again] = await phone.fromAnswer(answer, go('pages/long'), '#user-content-begin')
    return {
      'from the answer to the screen': ms(first),
      'when it is entered again': ms(again),
      'to its end': ms(whole),
    }
  },
}
