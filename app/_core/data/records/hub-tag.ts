/** A label that the hub attaches to its content. */
export interface HubTag {
  id: number
  slug: string
  name: string
}
