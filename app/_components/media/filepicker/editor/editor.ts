/** The interface that a rich text editor must have for `editorAction`. The app itself has no editor. */
export interface Editor {
  /** Inserts HTML at the selection. */
  insertHtml(html: string): void
  /** Shows groups of buttons beside an element of the text, and handles to resize the element. */
  showPopover(element: HTMLElement, width: string, groups: EditorButton[][]): void
  /**
   * Ends the editing of an element: keeps the changes that were made to it, and hides the buttons beside it.
   */
  finishEdit(): void
  placeCaretAfter?(element: HTMLElement): void
}

export interface EditorButton {
  icon: string
  run(): unknown
}
