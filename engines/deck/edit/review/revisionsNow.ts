import type { SlideNow } from '../now/deckNow.ts';
import { lengthOf, type RunPlace } from '../now/runPlaces.ts';
import type { HeldRange } from '../text/editText.ts';
import type { DeckWriter } from '../writer.ts';
import { notedIn, REVISIONS, trackedIn, trackedSlides, type Kind } from './trackedLetters.ts';

/** A tracked change, for lists and for marks on the slide. */
export interface RevisionRecord {
  id: string;
  slide: number;
  kind: Kind;
  text: string;
  author: string;
  authorId: string;
  authorKind: string;
  date: string;
  /** Where its letters are shown. */
  pieces: { run: number; start: number; len: number }[];
}

type Shown = Pick<RevisionRecord, 'id' | 'kind' | 'text' | 'pieces'>;

/** A slide that nobody has changed since has the same ones. */
const known = new WeakMap<SlideNow, readonly Shown[]>();

export function revisionsNow(writer: DeckWriter): RevisionRecord[] {
  const noted = writer.changes.get(REVISIONS);
  return trackedSlides(writer).flatMap(({ key, order }) => {
    const slide = writer.refresh(key);
    if (!slide) return [];
    const shown = known.get(slide) ?? shownOn(writer, slide);
    known.set(slide, shown);
    return shown.map((one) => ({ ...one, slide: order, ...whoAndWhen(noted[one.id]) }));
  });
}

function shownOn(writer: DeckWriter, { runs }: SlideNow): Shown[] {
  const found = new Map<string, Shown>();
  for (const node of new Set(runs.flatMap((run) => (run ? [run.node] : [])))) {
    const tracked = trackedIn(writer, node);
    const text = tracked.length > 0 ? writer.changes.text(node).toString() : '';
    for (const range of tracked) {
      const [kind, id] =
        range.inserted === undefined
          ? (['delete', range.deleted ?? ''] as const)
          : (['insert', range.inserted] as const);
      const one = found.get(id) ?? { id, kind, text: '', pieces: [] };
      found.set(id, one);
      for (const [run, place] of runs.entries()) {
        if (place?.node === node) addPieces(one, run, piecesOf(place, text, range));
      }
    }
  }
  return [...found.values()].filter(({ pieces }) => pieces.length > 0);
}

interface ShownPiece {
  start: number;
  len: number;
  text: string;
}

/** What a run shows of these letters. */
function piecesOf({ spans }: RunPlace, text: string, { start, end }: HeldRange): ShownPiece[] {
  let char = 0;
  return spans.flatMap(({ from, to, shown, isThing }) => {
    const first = char;
    char += isThing ? shown : lengthOf(text.slice(from, to));
    const [left, right] = [Math.max(from, start), Math.min(to, end)];
    if (left >= right) return [];
    if (isThing) return [{ start: first, len: shown, text: '' }];
    const letters = text.slice(left, right);
    return [
      { start: first + lengthOf(text.slice(from, left)), len: lengthOf(letters), text: letters },
    ];
  });
}

function addPieces(revision: Shown, run: number, pieces: readonly ShownPiece[]): void {
  for (const { start, len, text } of pieces) {
    revision.text += text;
    const last = revision.pieces.at(-1);
    if (last?.run === run && last.start + last.len === start) last.len += len;
    else revision.pieces.push({ run, start, len });
  }
}

function whoAndWhen(noted: unknown) {
  const { name = '', id = '', kind = '', at = '' } = notedIn(noted);
  return { author: name, authorId: id, authorKind: kind, date: at };
}
