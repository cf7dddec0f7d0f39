/** The refresh under way. Whoever waits for it is let go when it ends, whatever becomes of it. */
export function createPendingRefresh() {
  let pending: { promise: Promise<void>; settle(): void } | undefined

  return {
    promise: () => pending?.promise,
    begin() {
      let settle = () => {}
      pending = { promise: new Promise((resolve) => (settle = resolve)), settle }
    },
    end() {
      pending?.settle()
      pending = undefined
    },
  }
}
