import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** A tile that the hub has defined. It links to an external URL or to a screen. */
export type HubHook = Optional<{
  id: Id
  platform: 'ALL' | 'MOBILE' | 'WEB'
  action: 'EXTERNAL_DOWNLOAD' | 'EXTERNAL_URL' | 'INTERNAL_URL'
  size: 'FULL' | 'HALF' | 'THIRD'
  icon: string
  /** A translation key. */
  label: string
  order: number
  /** Either `url`, or `stateName` with the parameters of that router state. */
  parameters: Optional<{ url: string; stateName: string }> & Record<string, unknown>
}>
