import { mergeBlock, splitBlock } from './editBlocks.ts';
import { applyList, applyParaProp } from './editProperties.ts';
import { applyFormat, canReplace, deleteText, insertText, type Characters } from './editText.ts';
import { lengthOf, spotAt, type Paragraphs, type Spot } from './paragraphSpots.ts';
import type { BlockPlace, Writer } from './writer.ts';

// Commands on a text of several paragraphs, as that of a cell or a header. Between two of them stands "\n", which counts
// as a character; a line ends with "\v".

export function replaceRange(
  writer: Writer,
  read: Paragraphs,
  [from, to]: Characters,
  text: string,
): boolean {
  const all = read();
  const [start, end] = [spotAt(all, from), spotAt(all, to)];
  if (!start || !end || !canGo(writer, all, start, end)) return false;
  /** As they are before they are joined. */
  const ends = all.map((place, order) => (order === end.order ? end.at : lengthOf(place)));
  for (let { order } = end; order > start.order; order -= 1) {
    const place = read()[order];
    if (place) deleteText(writer, place, [0, ends[order] ?? 0]);
    const emptied = read()[order];
    if (!emptied || mergeBlock(writer, emptied) < 0) return false;
  }
  const first = read()[start.order];
  const last = ends[start.order] ?? 0;
  if (first && last > start.at) deleteText(writer, first, [start.at, last]);
  return insertAt(writer, read, start, text);
}

function insertAt(writer: Writer, read: Paragraphs, { order, at }: Spot, text: string): boolean {
  const [first = '', ...others] = text.split('\n');
  let length = Array.from(first).length;
  const put = (paragraph: number, character: number, letters: string) => {
    const place = read()[paragraph];
    const written = letters.replaceAll('\v', '\n');
    return letters === '' || (place !== undefined && insertText(writer, place, character, written));
  };
  if (!put(order, at, first)) return false;
  return others.every((letters, more) => {
    const place = read()[order + more];
    const isSplit = place && splitBlock(writer, place, (more === 0 ? at : 0) + length);
    length = Array.from(letters).length;
    return isSplit && put(order + more + 1, 0, letters);
  });
}

export function splitParagraph(writer: Writer, read: Paragraphs, character: number): boolean {
  const spot = spotAt(read(), character);
  return spot !== undefined && splitBlock(writer, spot.place, spot.at);
}

/** Takes away the "\n" at this place. */
export function mergeParagraph(writer: Writer, read: Paragraphs, character: number): boolean {
  const all = read();
  const [spot, next] = [spotAt(all, character), spotAt(all, character + 1)];
  if (!spot || !next || next.order !== spot.order + 1 || !canGo(writer, all, spot, next))
    return false;
  return mergeBlock(writer, next.place) >= 0;
}

export function formatRange(
  writer: Writer,
  read: Paragraphs,
  [from, to]: Characters,
  key: string,
  value: string,
): boolean {
  const all = read();
  const [start, end] = [spotAt(all, from), spotAt(all, to)];
  if (!start || !end) return false;
  const done = all.slice(start.order, end.order + 1).map((place, more) => {
    const order = start.order + more;
    const range = [
      order === start.order ? start.at : 0,
      order === end.order ? end.at : lengthOf(place),
    ] as const;
    return range[0] < range[1] && applyFormat(writer, place, range, key, value);
  });
  return done.includes(true);
}

/** Of all paragraphs from one place to another. */
export function setProperty(
  writer: Writer,
  read: Paragraphs,
  range: Characters,
  key: string,
  value: string,
): boolean {
  const done = touched(read(), range).map((place) => applyParaProp(writer, place, key, value));
  return done.includes(true);
}

export function setList(writer: Writer, read: Paragraphs, range: Characters, kind: string) {
  const done = touched(read(), range).map((place) => applyList(writer, place, kind));
  return done.includes(true);
}

function touched(all: readonly BlockPlace[], [from, to]: Characters): readonly BlockPlace[] {
  const [start, end] = [spotAt(all, from), spotAt(all, to)];
  return start && end ? all.slice(start.order, end.order + 1) : [];
}

/** Whether all between two places can be taken away: nothing is locked, and no table stands between. */
function canGo(writer: Writer, all: readonly BlockPlace[], start: Spot, end: Spot): boolean {
  return all.slice(start.order, end.order + 1).every((place, more) => {
    const order = start.order + more;
    const isNext = place.blocks === start.place.blocks && place.block === start.place.block + more;
    const from = order === start.order ? start.at : 0;
    const to = order === end.order ? end.at : lengthOf(place);
    return isNext && to >= from && canReplace(writer, place, [from, to]);
  });
}
