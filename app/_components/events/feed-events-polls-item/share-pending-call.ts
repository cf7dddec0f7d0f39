/**
 * Returns a function that runs `step` only once on a double tap, because the service would refuse the second
 * request.
 */
export function sharePendingCall(step: () => Promise<unknown>) {
  let running: Promise<unknown> | undefined
  return () => (running ??= step().finally(() => (running = undefined)))
}
