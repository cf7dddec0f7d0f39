interface ChooserOptions {
  /** Extensions and types with commas between them, such as ".pdf" or "image/*". */
  accept?: string
  /** Opens the camera, or the microphone, in place of the files; "user" is the camera in front. */
  capture?: 'environment' | 'user'
}

/**
 * Lets the user choose a file or record one, by the system's own means: the web view of the phone
 * shell offers the same ones as a browser. Gives nothing when the user leaves. Only a tap can open it.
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
    // An iPhone may forget a field outside the page before its file has come. It goes there after its
    // click, which would close the page's menus.
    document.body.append(input)
  }).finally(() => input.remove())
}
