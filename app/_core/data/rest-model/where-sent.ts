/** For `map`: reads a list of another model. One that was not sent stays away, and is not sent back. */
export const whereSent =
  <List>(model: { nested(records: unknown, holder: object): List }) =>
  (records: unknown, holder: object) =>
    records ? model.nested(records, holder) : undefined
