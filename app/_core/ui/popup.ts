import { service } from '../kernel/service'

/** Message boxes. Texts come translated. */
export const Popup = service('Popup', () => ({
  alert: (_title?: string, _message?: string): Promise<void> => Promise.resolve(),
  /** Shows what the body of a failed request says. */
  alertError: (_body?: unknown): Promise<void> => Promise.resolve(),
  /** Rejects unless the user confirms. */
  confirm: (_title?: string, _message?: string): Promise<true> => Promise.resolve(true),
  offline: (): Promise<void> | undefined => undefined,
  closeAll: () => {},
}))
