import * as v from 'valibot';
import type { Form } from './copy.ts';
import { findPlace, findRange, markPlace, markRange } from './cursors.ts';
import { openDocument, seedDocument, type SharedDocument } from './document.ts';
import { openHistory, type HistoryOptions } from './history.ts';
import type { LoroDoc } from './loro.ts';
import { openPresence, type PresenceOptions } from './presence.ts';
import { editsOf, editText, rebaseEdits, textChanges, type TextEdit } from './text.ts';
import type { Version } from './version.ts';

/** The text of a table for everybody. */
export const TABLE: Form = { letters: 'TABL', major: 1, minor: 0 };

/** From the stored text: equal on every page, so that all of them merge into one. */
export function seedTable(text: string): SharedDocument {
  return seedDocument(TABLE, {
    content: text,
    rises: 1,
    write: (loro) => void (text && textOf(loro).insert(0, text)),
  });
}

/** From a stored copy or the room's; nothing when it cannot be read. */
export const openTable = (copy: Uint8Array) => openDocument(TABLE, copy);

/**
 * For a page whose room grew from other content: what was written here since then is written into the room's
 * document again.
 */
export function carryOver(
  from: SharedDocument,
  into: SharedDocument,
  since: Version | 'seed' = 'seed',
) {
  // Who has a light copy may not write.
  if (from.loro.isShallow()) return;
  const [before, then] = from.at(
    since,
    (loro) => [textOf(loro).toString(), loro.frontiers()] as const,
  );
  const edits = rebaseEdits(before, textChanges(from.loro, then), tableText(into));
  into.edit('text', () => textOf(into.loro).applyDelta(edits));
}

export const tableText = ({ loro }: SharedDocument) => textOf(loro).toString();

/** One edit of a text area. An agent writes into the document that `openPassage` gives it. */
export const writeText = (table: SharedDocument, edit: TextEdit) =>
  table.edit('text', () => editText(textOf(table.loro), edit));

/** All edits but those of `writeText` here: what a text area has to follow. */
export const onText = (table: SharedDocument, tell: (edits: TextEdit[]) => void) =>
  table.onChange(({ origin, events }) => {
    if (origin === 'text') return;
    const edits = events.flatMap(({ diff }) => (diff.type === 'text' ? editsOf(diff.diff) : []));
    if (edits.length) tell(edits);
  });

/** Undo of what this person wrote. */
export const historyOf = (table: SharedDocument, options?: HistoryOptions) =>
  openHistory(table, 'text', options);

/** What others see of a person: the caret stays in its place while they write. */
const seat = v.object({
  name: v.string(),
  color: v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i)),
  kind: v.optional(v.literal('agent')),
  caret: v.optional(v.object({ anchor: v.string(), head: v.string() })),
});

export type Seat = v.InferOutput<typeof seat>;

export const openSeats = (options: Omit<PresenceOptions<Seat>, 'read'>) =>
  openPresence({ ...options, read: (state) => (v.is(seat, state) ? state : undefined) });

export const caretAt = ({ loro }: SharedDocument, offset: number) =>
  markPlace(textOf(loro), offset);
export const offsetOf = ({ loro }: SharedDocument, caret: string) =>
  findPlace(loro, textOf(loro), caret);

/** A range that stays with its words; nothing for an empty one. */
export const markWords = ({ loro }: SharedDocument, from: number, to: number) =>
  markRange(textOf(loro), from, to);
/** Where these words are now; nothing once their beginning or end is gone. */
export const findWords = ({ loro }: SharedDocument, range: { start: string; end: string }) =>
  findRange(loro, textOf(loro), range);

const textOf = (loro: LoroDoc) => loro.getText('text');
