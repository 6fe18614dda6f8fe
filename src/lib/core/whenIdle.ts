/**
 * Acts once the page is painted and has nothing to answer, or at the latest after so many milliseconds. Gives what
 * calls it off.
 */
export function whenIdle(act: () => void, withinMs?: number): () => void {
  if (typeof requestIdleCallback === 'function') {
    const asked = requestIdleCallback(act, withinMs === undefined ? {} : { timeout: withinMs });
    return () => cancelIdleCallback(asked);
  }
  // Some browsers do not tell when that is.
  const timer = setTimeout(act, 1);
  return () => clearTimeout(timer);
}
