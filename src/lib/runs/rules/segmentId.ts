/**
 * Names one text of a step, for its stream row and its reasoning row. A text without a number is the
 * step's first; what belongs to no step goes by its fallback.
 */
export function segmentIdOf(
  stepId: string | null,
  segment: number | undefined,
  fallbackId: string,
): string {
  return stepId === null ? fallbackId : `${stepId}#${segment ?? 0}`;
}

/** The step that a row's id names; undefined for a text that belongs to none. */
export function stepIdOfSegment(segmentId: string): string | undefined {
  return /^(.+)#\d+$/s.exec(segmentId)?.[1];
}
