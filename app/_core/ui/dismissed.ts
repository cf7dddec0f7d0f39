/** Why a dialog's promise rejects: it ended without an outcome. */
export class Dismissed {
  constructor(readonly data?: unknown) {}
}

/** Callers that only go on after a yes need not handle the no: it is no fault. */
export function runDismissals() {
  window.addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Dismissed) event.preventDefault()
  })
}
