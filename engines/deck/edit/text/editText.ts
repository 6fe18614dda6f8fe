import { hasRightToLeft } from '../../../text/characters.ts';
import { isMade, slideOf } from '../held/heldDeck.ts';
import { EDIT, keyAt, list, newName, nodeAt, touching, type DeckWriter } from '../writer.ts';
import {
  lettersOnly,
  LINE_BREAK,
  paragraphSign,
  readHeldBody,
  type HeldParagraph,
} from '../held/heldBody.ts';
import {
  moveRuns,
  placeIn,
  stretchesOf,
  textOfRun,
  type RunPlace,
  type Span,
} from '../now/runPlaces.ts';

interface Found {
  key: string;
  node: string;
  run: RunPlace;
  /** What the node holds. */
  text: string;
}

function find(writer: DeckWriter, slide: number, order: number): Found | undefined {
  const key = keyAt(writer, slide);
  const run = key === undefined ? undefined : writer.lastRead(key)?.runs[order];
  return key !== undefined && run
    ? { key, node: run.node, run, text: heldText(writer, run.node) }
    : undefined;
}

export const heldText = ({ changes, held }: DeckWriter, node: string): string =>
  isMade(node) || changes.isFilled(node)
    ? changes.text(node).toString()
    : (held.file.read(node)?.text ?? '');

const paragraphsIn = (text: string): HeldParagraph[] => readHeldBody([{ insert: text }]);

/** One change of a held text, after which the runs of the slide still know their letters. */
function change(
  writer: DeckWriter,
  { key, node }: Pick<Found, 'key' | 'node'>,
  edit: { at: number; removed?: number; added?: string },
  span?: Span,
): void {
  const { changes } = writer;
  const { at, removed = 0, added = '' } = edit;
  changes.edit(EDIT, touching(node), () => {
    list(changes, node);
    const text = changes.text(node);
    if (removed > 0) text.delete(at, removed);
    if (added) text.insert(at, added);
  });
  moveRuns(writer.lastRead(key)?.runs ?? [], node, { at, removed, added: added.length }, span);
}

export const runText = (writer: DeckWriter, slide: number, order: number): string => {
  const found = find(writer, slide, order);
  return found ? textOfRun(found.run, found.text) : '';
};

/** Letters as they are held. */
export interface HeldRange {
  node: string;
  start: number;
  end: number;
}

/** Answers where the letters are now; undefined when none were written. */
export function insertText(
  writer: DeckWriter,
  slide: number,
  order: number,
  at: number,
  written: string,
): HeldRange | undefined {
  followLetters(writer, slide, order, written);
  const found = find(writer, slide, order);
  const place = found && placeIn(found.run, at, found.text);
  const added = lettersOnly(written.replaceAll(/\r\n?|\n/g, LINE_BREAK));
  if (!found || !place || added === '') return undefined;
  const { changes, gone } = writer;
  const { node } = found;
  writer.gone = undefined;
  const replaced = gone?.node === node && gone.at === place.at ? gone.formats : undefined;
  const isBefore = place.at === place.span.from && place.span.to > place.span.from;
  change(writer, found, { at: place.at, added }, place.span);
  // Formats go on behind letters by themselves, but not before them.
  const behind = place.at + added.length;
  const next = (found.text.codePointAt(place.at) ?? 0) > 0xffff ? 2 : 1;
  const following = isBefore ? changes.formatsAt(node, { start: behind, end: behind + next }) : {};
  const formats = replaced ?? following;
  const own = changes.formatsAt(node, { start: place.at, end: behind });
  const names = isBefore || replaced ? [...Object.keys(formats), ...Object.keys(own)] : TRACKED;
  for (const name of new Set(names)) {
    // What is tracked is said of each letter by itself.
    const value = TRACKED.includes(name) ? undefined : formats[name];
    if (value === own[name]) continue;
    const text = typeof value === 'string' ? value : undefined;
    changes.edit(EDIT, [node], () =>
      changes.format(node, { start: place.at, end: behind }, name, text),
    );
  }
  return { node, start: place.at, end: behind };
}

/** An empty paragraph runs as the first letters do that come into it. */
function followLetters(writer: DeckWriter, slide: number, order: number, written: string): void {
  const found = find(writer, slide, order);
  const letter = /\p{L}/u.exec(written)?.[0];
  if (!found || !letter || textOfRun(found.run, found.text) !== '') return;
  const { key, node, run, text } = found;
  const paragraph = paragraphAt(text, run.spans[0]?.from ?? 0);
  if (paragraph.segments.length > 0) return;
  const isChanged = formatsOf(writer, node, paragraph)['direction'] !== undefined;
  const { pa = [], rtl = [] } = writer.lastRead(key)?.scene.shapes[run.shape] ?? {};
  const runsLeft = hasRightToLeft(letter);
  if (runsLeft === (isChanged || rtl[run.paragraph] === 1)) return;
  const direction = pa[run.paragraph] ? 'rtl' : 'rtl,r';
  if (runsLeft) formatParagraph(writer, slide, order, { direction });
  else if (isChanged) formatParagraph(writer, slide, order, { direction: undefined });
}

/** The formats with the revisions that letters belong to: that brought them, and that would take them away. */
export const TRACKED: readonly string[] = ['inserted', 'deleted'];

/** Where these letters are held. */
export function rangesOf(
  writer: DeckWriter,
  slide: number,
  order: number,
  range: [number, number],
): HeldRange[] {
  const found = find(writer, slide, order);
  const stretches = found ? stretchesOf(found.run, range, found.text) : [];
  return stretches.map(([start, end]) => ({ node: found?.node ?? '', start, end }));
}

/** Takes letters away by where they are held. */
export function removeRange(writer: DeckWriter, { node, start, end }: HeldRange): void {
  change(writer, { key: slideOf(node), node }, { at: start, removed: end - start });
}

export function deleteText(
  writer: DeckWriter,
  slide: number,
  order: number,
  at: number,
  count: number,
): boolean {
  const found = find(writer, slide, order);
  const stretches = found ? stretchesOf(found.run, [at, at + count], found.text) : [];
  const [first] = stretches;
  if (found && first) {
    const [from, to] = first;
    writer.gone = {
      node: found.node,
      at: from,
      formats: formatsOf(writer, found.node, { from, to }),
    };
  }
  for (const [from, to] of stretches.toReversed()) {
    if (found) change(writer, found, { at: from, removed: to - from });
  }
  return stretches.length > 0;
}

/** Answers where the end of the paragraph is held that has come; undefined where nobody can write. */
export function splitParagraph(
  writer: DeckWriter,
  slide: number,
  order: number,
  at: number,
): HeldRange | undefined {
  const found = find(writer, slide, order);
  const place = found && placeIn(found.run, at, found.text);
  if (!found || !place) return undefined;
  const { changes } = writer;
  const { node } = found;
  const old = paragraphAt(found.text, place.at);
  const formats = old.to > old.from ? formatsOf(writer, node, old) : {};
  const sign = paragraphSign(`${old.look}${newName()}`);
  // Letters that are written at its end from now on belong to the paragraph before the new one.
  change(writer, found, { at: place.at, added: sign });
  const end = { node, start: place.at, end: place.at + sign.length };
  const own = changes.formatsAt(node, end);
  changes.edit(EDIT, [node], () => {
    for (const [name, value] of Object.entries(formats)) {
      if (typeof value !== 'string' || TRACKED.includes(name)) continue;
      changes.format(node, end, name, value);
    }
    for (const name of TRACKED) {
      if (own[name] !== undefined) changes.format(node, end, name, undefined);
    }
  });
  return end;
}

const formatsOf = (
  { changes }: DeckWriter,
  node: string,
  { from, to }: Pick<HeldParagraph, 'from' | 'to'>,
) =>
  changes.isFilled(node) || isMade(node) ? changes.formatsAt(node, { start: from, end: to }) : {};

const paragraphAt = (text: string, place: number): HeldParagraph => {
  const all = paragraphsIn(text);
  const found = all.findLast(({ to }) => to <= place) ?? all[0];
  if (!found) throw new Error('A text without paragraphs was read');
  return found;
};

export function mergeParagraph(writer: DeckWriter, slide: number, order: number): boolean {
  const end = paragraphEndBefore(writer, slide, order);
  if (end) removeRange(writer, end);
  return end !== undefined;
}

/** What parts the paragraph of a run from the one before it; undefined for the first. */
export function paragraphEndBefore(
  writer: DeckWriter,
  slide: number,
  order: number,
): HeldRange | undefined {
  const found = find(writer, slide, order);
  const place = found?.run.spans[0]?.from;
  if (!found || place === undefined) return undefined;
  const all = paragraphsIn(found.text);
  const own = all.findLast(({ to }) => to <= place);
  return own && own !== all[0] ? { node: found.node, start: own.from, end: own.to } : undefined;
}

/** Lays a look over letters; undefined takes away what people have laid there. */
export function formatLetters(
  writer: DeckWriter,
  slide: number,
  order: number,
  range: [number, number],
  looks: Readonly<Record<string, string | undefined>>,
): boolean {
  const found = find(writer, slide, order);
  const stretches = found ? stretchesOf(found.run, range, found.text) : [];
  const entries = Object.entries(looks);
  if (!found || stretches.length === 0 || entries.length === 0) return false;
  const { changes } = writer;
  changes.edit(EDIT, touching(found.node), () => {
    list(changes, found.node);
    for (const [start, end] of stretches) {
      for (const [name, value] of entries) changes.format(found.node, { start, end }, name, value);
    }
  });
  return true;
}

/** The same for the paragraph of a run. */
export function formatParagraph(
  writer: DeckWriter,
  slide: number,
  order: number,
  looks: Readonly<Record<string, string | undefined>>,
): boolean {
  const found = find(writer, slide, order);
  if (!found) return false;
  const place = found.run.spans[0]?.from ?? 0;
  let { from, to } = paragraphAt(found.text, place);
  if (from === to) {
    // Nobody has written there yet: the paragraph has no sign of its own.
    const added = paragraphSign('0');
    change(writer, found, { at: 0, added });
    [from, to] = [0, added.length];
  }
  const { changes } = writer;
  changes.edit(EDIT, touching(found.node), () => {
    for (const [name, value] of Object.entries(looks)) {
      changes.format(found.node, { start: from, end: to }, name, value);
    }
  });
  return true;
}

/** The whole text of a shape, its paragraphs apart by line feeds, written as the difference to what stands there. */
export function writeShape(
  writer: DeckWriter,
  slide: number,
  shape: number,
  text: string,
): boolean {
  const [key, node] = [keyAt(writer, slide), nodeAt(writer, slide, shape)];
  return key !== undefined && node !== undefined && writeText(writer, key, node, text);
}

/** The same for a node. */
export function writeText(writer: DeckWriter, key: string, node: string, text: string): boolean {
  const held = heldText(writer, node);
  const now = signsOf(held);
  const wanted = Array.from(text.replaceAll(/\r\n?/g, '\n'));
  let start = 0;
  while (start < Math.min(now.length, wanted.length) && now[start]?.sign === wanted[start])
    start += 1;
  let end = 0;
  while (
    end < Math.min(now.length, wanted.length) - start &&
    now[now.length - 1 - end]?.sign === wanted[wanted.length - 1 - end]
  ) {
    end += 1;
  }
  const gone = now.slice(start, now.length - end);
  const added = wanted.slice(start, wanted.length - end);
  if (gone.length === 0 && added.length === 0) return false;
  // What is added goes on as the letter before it, what takes another's place looks like that.
  const before = now[start - 1];
  const goesOn = gone.length === 0 && before !== undefined && before.sign !== '\n';
  const at = (goesOn ? before.to : now[start]?.from) ?? now.at(-1)?.to ?? held.length;
  const { look } = paragraphAt(held, at);
  for (const { from, to } of gone.toReversed()) {
    change(writer, { key, node }, { at: from, removed: to - from });
  }
  const written = added.map((letter) =>
    letter === '\n' ? paragraphSign(`${look}${newName()}`) : lettersOnly(letter),
  );
  if (written.length > 0) change(writer, { key, node }, { at, added: written.join('') });
  return true;
}

/** The letters of a held text, and its paragraph ends as line feeds, with their places. */
function signsOf(held: string): { sign: string; from: number; to: number }[] {
  return paragraphsIn(held).flatMap(({ from, to, segments }, order) => {
    const letters = segments.flatMap((segment) => {
      let place = segment.from;
      return Array.from(segment.text, (sign) => ({
        sign,
        from: place,
        to: (place += sign.length),
      }));
    });
    return order === 0 ? letters : [{ sign: '\n', from, to }, ...letters];
  });
}
