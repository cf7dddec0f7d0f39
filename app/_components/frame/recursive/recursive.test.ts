// @vitest-environment jsdom
import { createApp, h, nextTick, reactive, type VNode } from 'vue'
import { expect, it } from 'vitest'
import Recursive from './recursive.vue'

interface Folder {
  name: string
  folders: Folder[]
}

interface Level {
  item: Folder
  again(item: Folder): VNode
}

// The tree has two levels at first, and the third is added after mounting.
it('renders all levels of a tree, and updates when a level is added', async () => {
  const tree = reactive<Folder>({ name: 'a', folders: [{ name: 'b', folders: [] }] })
  const content = ({ item, again }: Level) => h('div', [item.name, ...item.folders.map(again)])
  const page = document.createElement('div')
  createApp(() => h(Recursive<Folder>, { item: tree }, { default: content })).mount(page)

  // Push through the reactive `tree`, because a change to the plain object would not trigger a new
  // rendering.
  tree.folders[0]!.folders.push({ name: 'c', folders: [] })
  // Vue renders in a batch after the current code, so the new level is in the page only after this
  // tick.
  await nextTick()
  expect(page.innerHTML).toBe('<div>a<div>b<div>c</div></div></div>')
})
