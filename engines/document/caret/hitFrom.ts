import type { Active } from '../commands/activeText.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { FindHit } from '../find/collectFindHits.ts';

/** The first hit from a place on; the first of all when none follows it, -1 when there is none. */
export function hitFrom(
  found: readonly FindHit[],
  at: Active | undefined,
  [anchor, focus]: readonly [number, number],
): number {
  if (!at || found.length === 0) return found.length > 0 ? 0 : -1;
  const from = Math.min(anchor, focus);
  const next = found.findIndex(({ place, text, to }) => {
    if (place.kind === 'note' || place.kind === 'zone') return true;
    if (place.block !== at.block) return place.block > at.block;
    if (place.kind === 'cell' && at.cell) {
      const { row, col } = at.cell;
      if (place.row !== row || place.col !== col) {
        return place.row > row || (place.row === row && place.col > col);
      }
    }
    return new CodePoints(text).toBytes(to) > from;
  });
  return Math.max(next, 0);
}
