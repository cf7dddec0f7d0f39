/** The service refuses a second tap, which would look as if the first had failed: it is not sent. */
export function oneAtATime(step: () => Promise<unknown>) {
  let running: Promise<unknown> | undefined
  return () => (running ??= step().finally(() => (running = undefined)))
}
