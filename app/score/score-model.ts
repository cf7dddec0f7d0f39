export interface ScoreModel<Item> {
  items: Item[]
  load(isRefresh: boolean): unknown
}

export interface Goal {
  label: string
  description?: string
  isEarned?: boolean
  /** `progress` is in percent. */
  score: { progress: number; has: number; total: number }
}
