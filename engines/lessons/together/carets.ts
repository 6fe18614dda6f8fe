import * as v from 'valibot';
import { findMarked, findPlace, markItem, markPlace } from '../../together/cursors.ts';
import type { LoroDoc } from '../../together/loro.ts';
import { openPresence, type Presence, type PresenceOptions } from '../../together/presence.ts';
import type { HeldLesson } from './heldLesson.ts';

/** What others see of a person in a lesson. */
const seat = v.object({
  name: v.string(),
  color: v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i)),
  /** The person's own id; several pages can be one person's. */
  id: v.optional(v.string()),
  kind: v.optional(v.literal('agent')),
  /** As `caretAt` gives it. */
  caret: v.optional(v.string()),
});

export type LessonSeat = v.InferOutput<typeof seat>;

export const openSeats = (
  options: Omit<PresenceOptions<LessonSeat>, 'read'>,
): Presence<LessonSeat> =>
  openPresence({ ...options, read: (state) => (v.is(seat, state) ? state : undefined) });

/** A place in a block, as text areas count it; 0 in one without text. */
export interface PlaceInBlock {
  block: string;
  at: number;
}

/** Before the letter that follows, where others who write there come first. */
const BEFORE = '<';

/** A place that stays with its letters: behind the one before it, or before the one that follows. */
export function caretAt(
  lesson: HeldLesson,
  { block, at }: PlaceInBlock,
  side: 'behind' | 'before' = 'behind',
) {
  const text = lesson.textOf(block);
  const next = text && side === 'before' && at < text.length ? markItem(text, at) : undefined;
  return `${block} ${next ? BEFORE + next : text ? markPlace(text, at) : '-'}`;
}

/** Nothing once its block is gone. */
export function placeOfCaret(
  loro: LoroDoc,
  lesson: HeldLesson,
  caret: string,
): PlaceInBlock | undefined {
  const cut = caret.lastIndexOf(' ');
  const [block, mark] = [caret.slice(0, cut), caret.slice(cut + 1)];
  if (!lesson.hasBlock(block)) return undefined;
  const text = lesson.textOf(block);
  const at = mark.startsWith(BEFORE)
    ? findMarked(loro, mark.slice(BEFORE.length))?.at
    : text && findPlace(loro, text, mark);
  return { block, at: Math.min(at ?? 0, text?.length ?? 0) };
}
