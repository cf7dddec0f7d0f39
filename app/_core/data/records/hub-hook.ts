/** A tile of the hub's own, which leads to an outside address or to a screen. */
export interface HubHook {
  id: number
  platform: 'ALL' | 'MOBILE' | 'WEB'
  action: 'EXTERNAL_DOWNLOAD' | 'EXTERNAL_URL' | 'INTERNAL_URL'
  size: 'FULL' | 'HALF' | 'THIRD'
  icon: string
  /** A key of the translations. */
  label: string | null
  order: number | null
  /** `url`, or `stateName` beside the parameters of that screen. */
  parameters: { url?: string; stateName?: string; [parameter: string]: unknown }
}
