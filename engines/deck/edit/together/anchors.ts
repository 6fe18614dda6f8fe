import { isSameItem } from '../../../together/cursors.ts';
import { heldText } from '../text/editText.ts';
import { lengthOf, placeIn } from '../now/runPlaces.ts';
import { keyAt, type DeckWriter } from '../writer.ts';

/** Before all letters there is none to hold on to. */
const BEGINNING = '-';

/** Bytes that name a place in a text wherever it goes; undefined where nobody can write. */
export function cursorAnchor(
  writer: DeckWriter,
  slide: number,
  order: number,
  at: number,
): Uint8Array | undefined {
  const run = writer.lastRead(keyAt(writer, slide) ?? '')?.runs[order];
  const place = run && placeIn(run, at, heldText(writer, run.node))?.at;
  if (!run || place === undefined) return undefined;
  const mark = place === 0 ? BEGINNING : writer.changes.markLetter(run.node, place - 1);
  return mark === undefined ? undefined : new TextEncoder().encode(`${run.node} ${mark}`);
}

/** The same place once the letter that it holds on to goes by another mark. */
export function movedAnchor(anchor: Uint8Array, before: string, now: string): Uint8Array {
  const [node = '', mark] = new TextDecoder().decode(anchor).split(' ');
  return mark !== undefined && isSameItem(mark, before)
    ? new TextEncoder().encode(`${node} ${now}`)
    : anchor;
}

/** Where that is now, as run and character; undefined when the letter before it is gone. */
export function resolveAnchor(
  writer: DeckWriter,
  slide: number,
  anchor: Uint8Array,
): { run: number; char: number } | undefined {
  const [node = '', mark = ''] = new TextDecoder().decode(anchor).split(' ');
  const letter = mark === BEGINNING ? { at: -1, gone: false } : writer.changes.findLetter(mark);
  if (!letter || letter.gone) return undefined;
  const text = heldText(writer, node);
  const place = letter.at < 0 ? 0 : letter.at + lengthAt(text, letter.at);
  const runs = writer.refresh(keyAt(writer, slide) ?? '')?.runs ?? [];
  for (const [run, found] of runs.entries()) {
    if (found?.node !== node) continue;
    let char = 0;
    for (const { from, to, shown, isThing } of found.spans) {
      if (place >= from && place <= to) {
        const before = isThing ? (place === to ? shown : 0) : lengthOf(text.slice(from, place));
        return { run, char: char + before };
      }
      char += isThing ? shown : lengthOf(text.slice(from, to));
    }
  }
  return undefined;
}

const lengthAt = (text: string, at: number) => ((text.codePointAt(at) ?? 0) > 0xffff ? 2 : 1);
