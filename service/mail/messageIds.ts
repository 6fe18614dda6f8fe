/** A header could hold thousands; the first one began the conversation, and the last ones were answered. */
const MOST = 100;

export function idsIn(header = ''): string[] {
  const ids = header.match(/<[^<>\s]+>/g) ?? [];
  return ids.length > MOST ? [...ids.slice(0, 1), ...ids.slice(1 - MOST)] : ids;
}

/** The id that a mail has itself; some programs forget the brackets. */
export const idOf = (header = ''): string | null =>
  /<[^<>]+>/.exec(header)?.[0] ?? (header.trim() || null);
