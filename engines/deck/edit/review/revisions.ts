import { slideOf } from '../held/heldDeck.ts';
import {
  insertText,
  paragraphEndBefore,
  rangesOf,
  removeRange,
  splitParagraph,
  type HeldRange,
} from '../text/editText.ts';
import { EDIT, newName, touching, type DeckWriter } from '../writer.ts';
import type { Author } from './author.ts';
import {
  allTracked,
  FORMATS,
  notedIn,
  partsOf,
  REVISIONS,
  trackedIn,
  trackedSlides,
  type Kind,
  type Noted,
} from './trackedLetters.ts';

function note({ changes }: DeckWriter, node: string, kindOfChange: Kind, author: Author): string {
  const id = newName().slice(1);
  const at = new Date().toISOString();
  const noted: Noted = { ...author, kindOfChange, at, on: slideOf(node) };
  changes.edit(EDIT, [], () => changes.set(REVISIONS, id, JSON.stringify(noted)));
  return id;
}

function lay(
  { changes }: DeckWriter,
  { node, start, end }: HeldRange,
  kind: Kind,
  id: string | undefined,
): void {
  changes.edit(EDIT, touching(node), () => changes.format(node, { start, end }, FORMATS[kind], id));
}

/** Goes on with a revision in the same text, if one is named. */
export function trackInsert(
  writer: DeckWriter,
  [slide, run, at]: [number, number, number],
  text: string,
  author: Author,
  going = '',
): string {
  const written = insertText(writer, slide, run, at, text);
  if (!written) return '';
  const id = isIn(writer, written.node, going)
    ? going
    : note(writer, written.node, 'insert', author);
  lay(writer, written, 'insert', id);
  return id;
}

/** Begins a paragraph that belongs to an insertion in the same text; by itself, nobody could see it. */
export function trackSplit(
  writer: DeckWriter,
  [slide, run, at]: [number, number, number],
  going: string,
): boolean {
  const end = splitParagraph(writer, slide, run, at);
  if (end && isIn(writer, end.node, going)) lay(writer, end, 'insert', going);
  return end !== undefined;
}

/** The letters stay, marked as deleted. Goes on with a revision in the same text, if one is named. */
export const trackDelete = (
  writer: DeckWriter,
  [slide, run, from, to]: [number, number, number, number],
  author: Author,
  going = '',
): string => mark(writer, rangesOf(writer, slide, run, [from, to]), author, going);

/** The same for the end of the paragraph before the one of this run. */
export function trackMerge(
  writer: DeckWriter,
  [slide, run]: [number, number],
  author: Author,
  going = '',
): string {
  const end = paragraphEndBefore(writer, slide, run);
  return end ? mark(writer, [end], author, going) : '';
}

/** What is itself only proposed goes at once, and what somebody has marked already stays theirs. */
function mark(
  writer: DeckWriter,
  ranges: readonly HeldRange[],
  author: Author,
  going: string,
): string {
  const node = ranges[0]?.node;
  if (node === undefined) return '';
  const tracked = trackedIn(writer, node);
  let id = isIn(writer, node, going) ? going : '';
  for (const range of ranges.toReversed()) {
    for (const part of partsOf(range, tracked).toReversed()) {
      if (part.inserted !== undefined) removeRange(writer, part);
      else if (part.deleted === undefined) {
        id ||= note(writer, node, 'delete', author);
        lay(writer, part, 'delete', id);
      }
    }
  }
  return id;
}

const isIn = (writer: DeckWriter, node: string, id: string) =>
  id !== '' &&
  trackedIn(writer, node).some(({ inserted, deleted }) => inserted === id || deleted === id);

/** All letters of a revision. */
const lettersOf = (writer: DeckWriter, id: string): { kind: Kind; range: HeldRange }[] =>
  allTracked(writer)
    .filter(({ inserted, deleted }) => inserted === id || deleted === id)
    .map((range) => ({ kind: range.inserted === id ? 'insert' : 'delete', range }));

/** Lengthens a revision by the letters that follow it. */
export function extendRevision(writer: DeckWriter, id: string, text: string): boolean {
  const last = lettersOf(writer, id).at(-1);
  if (!last || text === '') return false;
  const { node, end } = last.range;
  lay(writer, { node, start: end, end: end + text.length }, last.kind, id);
  return true;
}

/** Moves a deletion to these letters. Of an insertion, letters go by being deleted. */
export function moveRevision(
  writer: DeckWriter,
  id: string,
  [slide, run, at]: [number, number, number],
  text: string,
): boolean {
  const before = lettersOf(writer, id);
  if (before.length === 0) return false;
  if (before[0]?.kind === 'insert') return true;
  for (const { range } of before) lay(writer, range, 'delete', undefined);
  for (const range of rangesOf(writer, slide, run, [at, at + [...text].length])) {
    lay(writer, range, 'delete', id);
  }
  return true;
}

/**
 * What was inserted stays, and what was deleted goes; the other way round when it is rejected. Without an id, all
 * revisions are meant.
 */
export function resolveRevisions(writer: DeckWriter, accept: boolean, id?: string): boolean {
  const { changes } = writer;
  // Those of a slide that is gone wait with it.
  const slides = new Set(trackedSlides(writer).map(({ key }) => key));
  const noted = Object.entries(changes.get(REVISIONS)).flatMap(([one, value]) =>
    one === (id ?? one) && slides.has(notedIn(value).on ?? '') ? [one] : [],
  );
  const isMeant = (one: string | undefined) => one !== undefined && one === (id ?? one);
  const letters = allTracked(writer).filter(
    ({ inserted, deleted }) => isMeant(inserted) || isMeant(deleted),
  );
  if (noted.length === 0 && letters.length === 0) return false;
  for (const range of letters.toReversed()) {
    if (isMeant(accept ? range.deleted : range.inserted)) removeRange(writer, range);
    else lay(writer, range, accept ? 'insert' : 'delete', undefined);
  }
  changes.edit(EDIT, [], () => noted.forEach((one) => changes.set(REVISIONS, one, undefined)));
  return true;
}
