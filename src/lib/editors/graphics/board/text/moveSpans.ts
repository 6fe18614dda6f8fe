import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';
import type { TextSpan } from '@dovrane/engines/graphics/scene/shapes.ts';

/** The looks of letters after a text has changed in one place: they move with their letters, shrink, or go with them. */
export function moveSpans(before: string, after: string, spans: readonly TextSpan[]): TextSpan[] {
  const shortest = Math.min(before.length, after.length);
  let head = 0;
  while (head < shortest && before[head] === after[head]) head += 1;
  let tail = 0;
  while (tail < shortest - head && before.at(-1 - tail) === after.at(-1 - tail)) tail += 1;
  const [from, to] = [new ByteOffsets(before), new ByteOffsets(after)];
  const [oldEnd, newEnd] = [before.length - tail, after.length - tail];
  return spans.flatMap((span) => {
    const [start, end] = [from.toPlace(span.start), from.toPlace(span.end)];
    // What is written within a look or at its end takes it; at its beginning it doesn't.
    const first = start <= head ? start : start < oldEnd ? newEnd : start - oldEnd + newEnd;
    const last = end < head ? end : end >= oldEnd ? end - oldEnd + newEnd : head;
    const moved = { ...span, start: to.toBytes(first), end: to.toBytes(last) };
    return last > first ? [moved] : [];
  });
}
