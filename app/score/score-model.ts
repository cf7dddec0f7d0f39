export interface ScoreModel<Item> {
  items: Item[]
  load(isRefresh: boolean): unknown
}

export interface Goal {
  label: string
  description?: string
  isEarned?: boolean
  /**
   * The user's score for this goal: the part that is reached in percent, the points so far, and the points
   * needed.
   */
  score: { progress: number; has: number; total: number }
}
