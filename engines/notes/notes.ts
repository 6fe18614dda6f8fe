import * as v from 'valibot';
import type { Form } from '../together/copy.ts';
import { openDocument, seedDocument, type SharedDocument } from '../together/document.ts';
import { openHistory } from '../together/history.ts';
import { LoroText, type LoroDoc } from '../together/loro.ts';
import { openPresence, type PresenceOptions } from '../together/presence.ts';
import type { Version } from '../together/version.ts';

/** Notes that several people write at once. */
export const NOTES: Form = { letters: 'NOTE', major: 1, minor: 0 };
export const NOTES_FILE = 'notes.json';

export interface Note {
  id: string;
  words: string;
}

const fileSchema = v.pipe(v.string(), v.parseJson(), v.array(v.string()));

/** From the stored file; nothing when it cannot be read. Equal each time, so that all copies merge into one. */
export function seedNotes(file: string): SharedDocument | undefined {
  const read = v.safeParse(fileSchema, file);
  if (!read.success) return undefined;
  const write = (loro: LoroDoc) => read.output.forEach((words) => put(loro, words));
  return seedDocument(NOTES, { content: file, rises: 1, write });
}

export const openNotes = (copy: Uint8Array) => openDocument(NOTES, copy);

export const notesOf = ({ loro }: SharedDocument): Note[] =>
  textsOf(loro).map((text) => ({ id: text.id, words: text.toString() }));

export const notesFile = ({ loro }: SharedDocument) => JSON.stringify(wordsOf(loro));

export const addNote = (notes: SharedDocument, words = '') =>
  notes.edit('notes', () => put(notes.loro, words));

/** Only what differs is written, so that two people can write in one note. */
export const writeNote = (notes: SharedDocument, { id, words }: Note) =>
  notes.edit('notes', () =>
    textsOf(notes.loro)
      .find((text) => text.id === id)
      ?.update(words),
  );

/** What was written here since then stands among the notes of a room that has begun anew. */
export function carryOver(from: SharedDocument, into: SharedDocument, since: Version): void {
  const known = new Set([...from.at(since, wordsOf), ...wordsOf(into.loro)]);
  for (const words of wordsOf(from.loro)) if (!known.has(words)) addNote(into, words);
}

/** Undo of what this person wrote. */
export const historyOf = (notes: SharedDocument) => openHistory(notes, 'notes');

const seat = v.object({ name: v.string(), color: v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i)) });
export type Seat = v.InferOutput<typeof seat>;

export const openSeats = (options: Omit<PresenceOptions<Seat>, 'read'>) =>
  openPresence({ ...options, read: (state) => (v.is(seat, state) ? state : undefined) });

const textsOf = (loro: LoroDoc) =>
  loro
    .getList('notes')
    .toArray()
    .filter((text) => text instanceof LoroText);

const wordsOf = (loro: LoroDoc) => textsOf(loro).map((text) => text.toString());

const put = (loro: LoroDoc, words: string) =>
  void loro.getList('notes').pushContainer(new LoroText()).insert(0, words);
