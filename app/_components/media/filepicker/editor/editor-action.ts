import { Filepicker } from '../filepicker'
import { changeThumbnail } from './change-thumbnail'
import type { Editor, EditorButton } from './editor'
import { insertedElement } from './inserted-element'

type Insertion = [editor: Editor, restoreSelection: () => void]
type Selection = [event: Event, element: HTMLElement, editor: Editor]

/** Tells whether anything was chosen. */
async function insert(preset: string, ...[editor, restoreSelection]: Insertion) {
  const files = (await Filepicker().open(preset)) ?? []
  restoreSelection()
  for (const file of files) editor.insertHtml(insertedElement(file).outerHTML)
  return files.length > 0
}

function select(isVideo: boolean, ...[event, element, editor]: Selection) {
  event.preventDefault()
  const edit = (icon: string, change: () => void): EditorButton => ({
    icon,
    run() {
      change()
      editor.finishEdit()
    },
  })
  const align = ['left', 'center', 'right'].map((side) =>
    edit(`fa-align-${side}`, () => (element.className = `content-align-${side}`)),
  )
  const thumbnail = [{ icon: 'fa-image', run: () => changeThumbnail(element, editor) }]
  const remove = [edit('fa-trash', () => element.remove())]

  if (isVideo) editor.showPopover(element, '226px', [align, thumbnail, remove])
  else editor.showPopover(element, '178px', [align, remove])
}

const presetOf: Record<string, string> = { IMAGE: 'IMAGE', VIDEO: 'VIDEO', FILE: 'DEFAULT' }

/**
 * What the buttons of an editor do. "IMAGE", "VIDEO" and "FILE" insert one; any other name offers
 * what can be done with an element that was inserted, "SELECT_ELEMENT_VIDEO" also a new still.
 */
export function editorAction(name: string, inputs: Insertion | Selection) {
  const action = name.toUpperCase()
  const preset = presetOf[action]
  // The name tells which of the two it was given.
  if (preset) return insert(preset, ...(inputs as Insertion))
  return select(action === 'SELECT_ELEMENT_VIDEO', ...(inputs as Selection))
}
