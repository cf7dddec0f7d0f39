// @vitest-environment jsdom
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { scope } from '../kernel/scope'
import { useScreenTitle } from './screen-title'

it('keeps the title of a screen inside another one when the hub is loaded again, and follows a new name of the hub', async () => {
  // Creates a new object on each call, so effects that read `scope.hub` run again even if the name
  // is the same.
  const loadHub = (name: string) => (scope.hub = { id: 7, slug: 'demo', content: { name } })
  loadHub('Academy')
  useScreenTitle(() => 'Contacts')
  // Called last, so it counts as the innermost screen. With null as the suffix, the document's
  // title has no hub name.
  useScreenTitle(() => 'Error', null)
  loadHub('Academy')
  await nextTick()
  // Reloading the hub runs the effect of "Contacts" again, but it is not the innermost title and
  // changes nothing.
  expect([scope.state.title, document.title]).toEqual(['Error', 'Error'])

  useScreenTitle(() => 'Community')
  loadHub('New name')
  await nextTick()
  // The hub's name follows only in the document's title, not in `scope.state.title`.
  expect([scope.state.title, document.title]).toEqual(['Community', 'Community | New name'])
})
