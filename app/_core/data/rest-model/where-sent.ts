/**
 * For `map`: turns a field into a list of another model. A missing field stays undefined, so that saving the
 * record doesn't send an empty list.
 */
export const whereSent =
  <List>(model: { nested(records: unknown, holder: object): List }) =>
  (records: unknown, holder: object) =>
    records ? model.nested(records, holder) : undefined
