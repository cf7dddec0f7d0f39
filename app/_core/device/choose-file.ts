interface ChooserOptions {
  /** Extensions and types with commas between them, such as ".pdf" or "image/*". */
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
    // An iPhone may discard an input outside the page before its file has arrived. It is added after the
    // click, because a click event in the page would close the open menus.
    document.body.append(input)
  }).finally(() => input.remove())
}
