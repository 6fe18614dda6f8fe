type QueryValue = string | number | null | undefined;

/** Joins a path and its query; what is null, undefined or empty is left out. */
export function withQuery(
  path: string,
  members: Record<string, QueryValue | readonly string[]>,
): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(members)) {
    for (const one of Array.isArray(value) ? value : [value]) {
      if (one !== null && one !== undefined && one !== '') query.append(name, String(one));
    }
  }
  return query.size === 0 ? path : `${path}?${query}`;
}

/** As people share addresses: "?details" and not "?details=". */
export function withBareQuery(path: string, query: URLSearchParams): string {
  const text = query.toString().replace(/=(?=&|$)/g, '');
  return text === '' ? path : `${path}?${text}`;
}

/** One part of a path, as it was before it was written into the address. */
export function decodedSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    // A "%" that a person typed.
    return segment;
  }
}

/**
 * The new address of a page that has moved: `target`, with the query of the current address. Pages
 * redirect there with 308, or with 307 where the move depends on what is shown.
 */
export function movedAddress(target: string, current: { search: string }): string {
  if (/[?#]/.test(target)) {
    throw new Error(`a moved address's target is a bare path: ${target}`);
  }
  return target + current.search;
}
