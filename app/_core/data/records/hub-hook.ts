import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** A tile of the hub's own, which leads to an outside address or to a screen. */
export type HubHook = Optional<{
  id: Id
  platform: 'ALL' | 'MOBILE' | 'WEB'
  action: 'EXTERNAL_DOWNLOAD' | 'EXTERNAL_URL' | 'INTERNAL_URL'
  size: 'FULL' | 'HALF' | 'THIRD'
  icon: string
  /** A key of the translations. */
  label: string
  order: number
  /** `url`, or `stateName` beside the parameters of that screen. */
  parameters: Optional<{ url: string; stateName: string }> & Record<string, unknown>
}>
