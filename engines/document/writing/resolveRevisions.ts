import type { XmlElement } from '../../office/xmlNodes.ts';
import type { FoundRevision } from '../revisionList.ts';
import type { Story } from '../story.ts';
import { removable } from './cuts.ts';
import { EMPTY, JOINED } from './flow.ts';
import type { Segment } from './heldText.ts';
import { DECIDED, OUT } from './paragraphProperties.ts';
import { anyTargetAt, EDIT, type Target, type Writer } from './writer.ts';

interface Decided {
  count: number;
  target: Target;
  /** The paragraph that follows its end. */
  next: Target | undefined;
  /** What stays, with what was proposed for it. */
  kept: Map<Segment, string>;
  removed: Set<Segment>;
  end: 'stays' | 'goes' | undefined;
}

/** Accepts what was proposed, or rejects it, in one step. Tells how many of them could be decided. */
export function resolveRevisions(
  writer: Writer,
  story: Story,
  revisions: readonly FoundRevision[],
  accept: boolean,
): number {
  const { changes } = writer;
  const byParagraph = Map.groupBy(revisions, ({ place }) => place.paragraph.node);
  const decided = [...byParagraph.values()].flatMap(
    (own) => decidedAt(writer, story, own, accept) ?? [],
  );
  if (!decided.length) return 0;
  const nodes = decided.flatMap(({ target, next }) => [...target.nodes, ...(next?.nodes ?? [])]);
  changes.edit(EDIT, nodes, () => {
    decideLetters(writer, decided);
    /** The paragraph in which the one before it goes on. */
    let joined: string | undefined;
    for (const one of decided) {
      joined = one.end && decideEnd(writer, one, joined === one.target.id);
    }
  });
  return decided.reduce((sum, { count }) => sum + count, 0);
}

function decideLetters({ changes }: Writer, decided: readonly Decided[]): void {
  for (const { kept } of decided) {
    for (const [{ node, begin, to }, kind] of kept) {
      changes.format(node, { start: begin, end: to }, kind, '');
    }
  }
  // Several paragraphs can stand in one text: from its end, so that no place moves.
  const removed = decided.flatMap((one) => [...one.removed]);
  for (const one of removed.toSorted((first, second) => second.from - first.from)) {
    // With the sign before it, which would keep an empty control.
    const start = one.within.at(-1)?.local === 'sdt' ? one.begin : one.from;
    changes.text(one.node).delete(start, one.to - start);
  }
}

/** Answers the paragraph that has come to this one. */
function decideEnd(
  { changes }: Writer,
  { target, next, removed, end }: Decided,
  isJoined: boolean,
): string | undefined {
  changes.set(target.id, DECIDED, true);
  changes.set(target.id, OUT, undefined);
  if (end === 'stays' || !next) return undefined;
  const isLeft = removable(target.held.segments).some((one) => !removed.has(one));
  const goesOn = isLeft || isJoined;
  if (goesOn) changes.claim(next.id, JOINED);
  else changes.claim(target.id, EMPTY);
  return goesOn ? next.id : undefined;
}

function decidedAt(
  writer: Writer,
  story: Story,
  revisions: readonly FoundRevision[],
  accept: boolean,
): Decided | undefined {
  const [first] = revisions;
  const place = first && { story, ...first.place.own };
  const target = place && anyTargetAt(writer, place);
  if (!target) return undefined;
  const kept = new Map<Segment, string>();
  const removed = new Set<Segment>();
  let end: Decided['end'];
  for (const { kind, spans, isEnd } of revisions) {
    const stays = accept === (kind === 'ins');
    const segments = spans.flatMap(
      ({ element, order }) => rangesOf(target.held.segments, element)[order] ?? [],
    );
    for (const one of segments) kept.set(one, kind);
    if (!stays) removable(segments).forEach((one) => removed.add(one));
    if (isEnd) end = stays && end !== 'goes' ? 'stays' : 'goes';
  }
  for (const one of removed) kept.delete(one);
  const next = anyTargetAt(writer, { ...place, block: place.block + 1 });
  const isBeside = next && writer.now.holderOf(next.id) === writer.now.holderOf(target.id);
  return {
    count: revisions.length,
    target,
    next: isBeside ? next : undefined,
    kept,
    removed,
    end,
  };
}

/** What stands in a span without anything between. */
function rangesOf(segments: readonly Segment[], span: XmlElement): Segment[][] {
  const ranges: Segment[][] = [];
  let isOpen = false;
  for (const segment of segments) {
    const isWithin = segment.within.includes(span);
    if (isWithin && isOpen) ranges.at(-1)?.push(segment);
    else if (isWithin) ranges.push([segment]);
    isOpen = isWithin;
  }
  return ranges;
}
