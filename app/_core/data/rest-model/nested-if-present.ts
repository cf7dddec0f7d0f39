/**
 * Converts a field that contains a list into a list of the given model, for use in the `map` option of
 * another model. A missing field stays undefined. An empty list in its place would be sent to the service
 * when the record is saved.
 */
export const nestedIfPresent =
  <List>(model: { nested(records: unknown, holder: object): List }) =>
  (records: unknown, holder: object) =>
    records ? model.nested(records, holder) : undefined
