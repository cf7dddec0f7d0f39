/** What the picker's actions need of an editor for rich texts. The app itself has none. */
export interface Editor {
  /** At the selection. */
  insertHtml(html: string): void
  /** Offers groups of buttons beside an element of the text, and handles to resize it. */
  showPopover(element: HTMLElement, width: string, groups: EditorButton[][]): void
  /** Takes the text over as it stands now, and hides the popover. */
  finishEdit(): void
  placeCaretAfter?(element: HTMLElement): void
}

export interface EditorButton {
  icon: string
  run(): unknown
}
