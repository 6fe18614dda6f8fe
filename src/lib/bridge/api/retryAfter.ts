/** The wait that a `Retry-After` header asks for, in milliseconds; null when it asks for none. */
export function parseRetryAfter(
  header: string | null | undefined,
  now = Date.now(),
): number | null {
  const text = header?.trim();
  if (!text) return null;
  if (/^\d+$/.test(text)) return Number(text) * 1000;
  const date = Date.parse(text);
  return Number.isNaN(date) ? null : Math.max(0, date - now);
}
