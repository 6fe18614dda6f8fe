import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { isOrphan, type AnchorResolver, type Box } from './anchorResolver.ts';
import type { CommentsState } from './commentsStore.ts';
import { commentThreadsOf } from './commentThreads.ts';

export interface CommentPin {
  /** Of the thread. */
  key: string;
  n: number;
  anchor: CommentAnchor;
  /** What the thread is about. */
  box: Box;
  at: Box;
}

/** Where a surface shows an anchor, in pixels of the layer above it; nothing while it has no place there. */
export type Project = (anchor: CommentAnchor) => Box | null | undefined;

/** The side of a pin. */
const SIZE = 22;
/** Between a pin and the edges of the layer. */
const EDGE = 4;
/** How far a pin stands in from the right edge of its box, and above the top: its tip touches the corner, and no letter lies under it. */
const INSET = 4;
const LIFT = 18;

/** Threads about something that is out of sight keep their number; those about something gone have none. */
export function commentPinsOf(
  { comments, pending }: Pick<CommentsState, 'comments' | 'pending'>,
  anchors: AnchorResolver,
  project: Project,
  width: number,
): CommentPin[] {
  const pins = commentThreadsOf(comments, pending)
    .flatMap(({ key, anchor }) => (anchor && !isOrphan(anchors, anchor) ? [{ key, anchor }] : []))
    .flatMap(({ key, anchor }, index) => {
      const box = project(anchor);
      if (!box) return [];
      const at = {
        x: Math.max(EDGE, Math.min(box.x + box.width - INSET, width - SIZE - EDGE)),
        y: Math.max(EDGE, box.y - LIFT),
        width: SIZE,
        height: SIZE,
      };
      return [{ key, n: index + 1, anchor, box, at }];
    });
  const placed: CommentPin[] = [];
  for (const pin of pins) placed.push({ ...pin, at: besideOthers(pin.at, placed) });
  return placed;
}

/** A pin that lay over another one could not be pressed: it moves to the left, as far as there is room. */
function besideOthers(at: Box, others: readonly CommentPin[]): Box {
  const under = others.find(
    (one) => Math.abs(one.at.x - at.x) < SIZE && Math.abs(one.at.y - at.y) < SIZE,
  );
  const x = (under?.at.x ?? 0) - SIZE - EDGE;
  return under && x >= EDGE ? besideOthers({ ...at, x }, others) : at;
}
