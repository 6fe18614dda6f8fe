export interface Delta {
  delta: string;
  /** The length of the whole text with this piece, as the service counts it. */
  accumulatedLength: number;
}

/**
 * Joins a piece to the text so far. Undefined when it changes nothing: it came before, or pieces in
 * front of it are missing, and then the text waits until it is stored.
 */
export function joinDelta(
  text: string | undefined,
  { delta, accumulatedLength }: Delta,
): { text: string; streaming: boolean } | undefined {
  const written = text ?? '';
  const from = accumulatedLength - delta.length;
  if (accumulatedLength <= written.length || from > written.length) return undefined;
  return { text: written.slice(0, Math.max(from, 0)) + delta, streaming: true };
}
