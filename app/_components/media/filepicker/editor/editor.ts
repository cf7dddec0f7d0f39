/** The interface that a rich text editor must have for `editorAction`. The app itself has no editor. */
export interface Editor {
  /** Inserts HTML at the selection. */
  insertHtml(html: string): void
  /** Shows groups of buttons beside an element of the text, and handles to resize the element. */
  showPopover(element: HTMLElement, width: string, groups: EditorButton[][]): void
  /** Takes over the changes that were made to an element of the text, and hides the popover. */
  finishEdit(): void
  placeCaretAfter?(element: HTMLElement): void
}

export interface EditorButton {
  icon: string
  run(): unknown
}
