/** Runs `step` only once on a double tap: the service would refuse the second request with an error. */
export function oneAtATime(step: () => Promise<unknown>) {
  let running: Promise<unknown> | undefined
  return () => (running ??= step().finally(() => (running = undefined)))
}
