/** Which part of a list a channel is to answer. */
export interface PageQuery {
  limit?: number;
  /** The cursor that the previous page named; without one the list is read from its start. */
  after?: string | null;
}

export function pageQuery({ limit, after }: PageQuery) {
  return { limit, after: after || undefined };
}

/**
 * The cursor of the next page that a `Link` header names: the `after` of its rel "next" target,
 * or null when there is none.
 */
export function nextCursorOf(link: string | null | undefined): string | null {
  for (const part of partsOf(link ?? '')) {
    if (!/;\s*rel\s*=\s*("\s*next\s*"|next\b)/i.test(part)) continue;
    const target = /<([^>]*)>/.exec(part)?.[1];
    if (target === undefined) continue;
    if (!URL.canParse(target, 'http://service')) return null;
    const after = new URL(target, 'http://service').searchParams.get('after');
    if (after) return after;
  }
  return null;
}

/** Splits at the commas that stand outside quotes and angle brackets. */
function partsOf(link: string): string[] {
  return link.match(/(?:<[^>]*>|"[^"]*"|[^,<"])+/g) ?? [];
}
