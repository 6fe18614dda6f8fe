import * as v from 'valibot';
import { rebaseEdits } from '../../together/text.ts';
import { caretAt, type PlaceInBlock } from './carets.ts';
import type { FlowCrdt } from './flowCrdt.ts';
import { EDIT } from './heldLesson.ts';
import type { Author } from './recording.ts';

// Who may not write in a lesson suggests other words for it. These stand in a document of their own, which speaks of places in the
// lesson by their letters.

const proposal = v.object({
  id: v.string(),
  /** Between which letters of the lesson, as its `caretAt` gives them; equal where only something comes in. */
  from: v.string(),
  to: v.string(),
  /** What stood there, and is to go. */
  gone: v.string(),
  /** What is to stand there. */
  put: v.string(),
  author: v.string(),
  authorId: v.string(),
  kind: v.picklist(['agent', '']),
  /** ISO time. */
  at: v.string(),
});

export type Proposal = v.InferOutput<typeof proposal>;
export type Wish = Pick<Proposal, 'from' | 'to' | 'gone' | 'put'>;

/** Letters of one block; none for a place between two. */
export interface Passage {
  block: string;
  from: number;
  to: number;
}

/** Other words for a passage of a lesson. */
export function wishFor({ lesson }: FlowCrdt, { block, from, to }: Passage, put: string): Wish {
  const gone = lesson.textOf(block)?.toString().slice(from, to) ?? '';
  const start = caretAt(lesson, { block, at: from }, gone ? 'before' : 'behind');
  return { from: start, to: gone ? caretAt(lesson, { block, at: to }) : start, gone, put };
}

const mapOf = ({ document }: FlowCrdt) => document.loro.getMap('proposals');

/** The oldest first. */
export const proposalsIn = (suggestions: FlowCrdt): Proposal[] =>
  Object.values(mapOf(suggestions).toJSON())
    .flatMap((value) => (v.is(proposal, value) ? [value] : []))
    .toSorted((one, other) => (one.at < other.at ? -1 : one.at > other.at ? 1 : 0));

export function propose(suggestions: FlowCrdt, wish: Wish, author: Author): void {
  const id = crypto.randomUUID();
  const all = { ...wish, ...author, id, at: new Date().toISOString() };
  suggestions.document.edit('proposals', () => mapOf(suggestions).set(id, all));
}

export function removeProposal(suggestions: FlowCrdt, id: string): void {
  suggestions.document.edit('proposals', () => mapOf(suggestions).delete(id));
}

/** Whether a piece adds, changes or removes nothing but the proposals of one person. */
export function concernsOnly(suggestions: FlowCrdt, piece: Uint8Array, authorId: string): boolean {
  const before = mapOf(suggestions).toJSON();
  suggestions.document.add(piece);
  const after = mapOf(suggestions).toJSON();
  return Object.keys({ ...before, ...after }).every((id) => {
    const versions: unknown[] = [before[id], after[id]].filter((version) => version !== undefined);
    const isSame = JSON.stringify(before[id]) === JSON.stringify(after[id]);
    return (
      isSame ||
      versions.every((version) => v.is(proposal, version) && version.authorId === authorId)
    );
  });
}

/** Where it stands now; nothing when its place is gone. */
export function placeOfProposal(crdt: FlowCrdt, { from, to, gone }: Wish): Passage | undefined {
  const [start, end] = [from, to].map((caret): PlaceInBlock | undefined =>
    crdt.placeOfCaret(caret),
  );
  if (!start || !end || start.block !== end.block || !crdt.lesson.textOf(start.block)) {
    return undefined;
  }
  if (gone !== '' && end.at <= start.at) return undefined;
  return { block: start.block, from: start.at, to: Math.max(start.at, end.at) };
}

/** Writes it into the lesson. What others have written there since then stays. False when its place is gone. */
export function applyProposal(crdt: FlowCrdt, wish: Wish): boolean {
  const place = placeOfProposal(crdt, wish);
  if (!place) return false;
  const { lesson, document } = crdt;
  const text = lesson.textOf(place.block)?.toString() ?? '';
  const { gone, put } = wish;
  const edits = rebaseEdits(
    gone,
    [...(gone ? [{ delete: gone.length }] : []), ...(put ? [{ insert: put }] : [])],
    text.slice(place.from, place.to),
  );
  crdt.beginBatch();
  document.edit(EDIT, () =>
    lesson.rebaseText(place.block, text, [
      ...(place.from ? [{ retain: place.from }] : []),
      ...edits,
    ]),
  );
  crdt.endBatch();
  return true;
}
