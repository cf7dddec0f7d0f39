import { service } from '../kernel/service'

/** The one overlay that keeps the user from acting while the app works. */
export const AppLoading = service('AppLoading', () => ({
  show: () => {},
  hide: () => {},
}))
