/** The value with which a dialog's promise rejects if the dialog is cancelled or cannot be shown. */
export class Dismissed {
  constructor(readonly data?: unknown) {}
}

/**
 * Ignores unhandled rejections with `Dismissed`. Callers need not handle them, because a cancelled
 * dialog is not an error.
 */
export function runDismissals() {
  window.addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Dismissed) event.preventDefault()
  })
}
