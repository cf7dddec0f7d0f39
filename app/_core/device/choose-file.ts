interface ChooserOptions {
  /**
   * The file types that the user can choose: extensions and types with commas between them, such as
   * ".pdf,image/*".
   */
  accept?: string
  /** Opens the camera or the microphone instead of the file list. "user" is the front camera. */
  capture?: 'environment' | 'user'
}

/**
 * Lets the user choose a file or record one, with the system's own picker. The web view of the native shell
 * has the same picker as a browser. Returns undefined if the user cancels. Only works in response to a tap.
 */
export function chooseFile({ accept = '*/*', capture }: ChooserOptions = {}) {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept
  input.hidden = true
  if (capture) input.capture = capture
  return new Promise<File | undefined>((resolve) => {
    input.addEventListener('change', () => resolve(input.files?.[0]))
    input.addEventListener('cancel', () => resolve(undefined))
    input.click()
    // Keep the file input in the page until the file has arrived, because an iPhone may otherwise discard it.
    // Add it only after the click, because a click event in the page would close the open menus.
    document.body.append(input)
  }).finally(() => input.remove())
}
