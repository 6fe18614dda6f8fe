const TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(\.\d{1,9})?(Z|[+-]\d{2}:\d{2})$/;

/** An instant in ISO 8601, to the second or finer, with its zone. */
export function isStrictIsoTimestamp(text: string): boolean {
  return text.length <= 40 && TIMESTAMP.test(text) && !Number.isNaN(Date.parse(text));
}
