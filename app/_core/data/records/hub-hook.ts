import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** A tile that the hub has defined. It links to an external URL or to a screen. */
export type HubHook = Optional<{
  id: Id
  platform: 'ALL' | 'MOBILE' | 'WEB'
  action: 'EXTERNAL_DOWNLOAD' | 'EXTERNAL_URL' | 'INTERNAL_URL'
  size: 'FULL' | 'HALF' | 'THIRD'
  icon: string
  /** The translation key of the text on the tile. */
  label: string
  order: number
  /**
   * What the tile opens: either an external URL (`url`), or a router state (`stateName`) with the parameters
   * in the remaining fields.
   */
  parameters: Optional<{ url: string; stateName: string }> & Record<string, unknown>
}>
