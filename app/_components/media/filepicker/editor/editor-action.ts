import { Filepicker } from '../filepicker'
import { changeThumbnail } from './change-thumbnail'
import type { Editor, EditorButton } from './editor'
import { insertedElement } from './inserted-element'

type Insertion = [editor: Editor, restoreSelection: () => void]
type Selection = [event: Event, element: HTMLElement, editor: Editor]

/** Lets the user choose files, and inserts them into the text. Returns false if none were chosen. */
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
 * Runs the action of an editor's button. "IMAGE", "VIDEO" and "FILE" insert files. Any other name shows
 * buttons to align or remove an inserted element. "SELECT_ELEMENT_VIDEO" can also change its still.
 */
export function editorAction(name: string, inputs: Insertion | Selection) {
  const action = name.toUpperCase()
  const preset = presetOf[action]
  // The two kinds of action take different `inputs`: either to insert files or to edit a selected element.
  if (preset) return insert(preset, ...(inputs as Insertion))
  return select(action === 'SELECT_ELEMENT_VIDEO', ...(inputs as Selection))
}
