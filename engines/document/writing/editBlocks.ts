import { childOf, valueOf, W } from '../file/names.ts';
import { isLocked } from '../text/formFields.ts';
import { staysAlone } from './cuts.ts';
import { EMPTY, JOINED } from './flow.ts';
import { BEGUN } from './heldDocument.ts';
import { breakSign, lettersOnly, lookSign, withinOnly } from './heldText.ts';
import { isParagraphFormat, LIKE, NEW_PAGE } from './paragraphProperties.ts';
import { placeAt, unitAt } from './places.ts';
import { placeThere, spotBehind } from './spotBehind.ts';
import { isTextFormat } from './textProperties.ts';
import { EDIT, targetAt, type BlockPlace, type Target, type Writer } from './writer.ts';

// Commands that cut, join and remove blocks. Texts are cut and joined where they are, so that what others write in
// them meanwhile stays.

/** The rest becomes the next paragraph, which is like the first one. Each of `lines` begins a paragraph before the rest. */
export function splitBlock(
  writer: Writer,
  place: BlockPlace,
  character: number,
  lines: readonly string[] = [''],
): boolean {
  const target = targetAt(writer, place);
  const { text = '' } = target?.paragraph.reading ?? {};
  const unit = unitAt(text, character);
  if (!target || unit === undefined) return false;
  const isEnd = unit === text.length;
  const style = isEnd ? styleAfter(writer, target) : undefined;
  if (isEnd && !endsSection(writer, place)) return addParagraphs(writer, target, lines, style);
  if (!cutAt(writer, target, unit, lines.at(-1) ?? '', style)) return false;
  const others = lines.slice(0, -1);
  const first = others.length > 0 ? targetAt(writer, place) : undefined;
  return first ? addParagraphs(writer, first, others, style) : others.length === 0;
}

/** The line and what follows the cut become the next paragraph. */
function cutAt(
  writer: Writer,
  target: Target,
  unit: number,
  line: string,
  style: string | undefined,
): boolean {
  const { changes } = writer;
  const found = placeForBreak(target, unit);
  if (!found) return false;
  const { node, at } = found;
  const { segments } = target.held;
  const next = segments.find((one) => one.node === node && one.to > at);
  const last = segments.findLast(({ sign }) => sign !== '');
  const look = next?.sign ?? lookBehind(target, style);
  const id = newParagraph();
  changes.edit(EDIT, target.nodes, () => {
    changes.place(id, node);
    setAll(writer, id, style ? { style } : likeAnother(writer, target.id));
    const signs = breakSign(id) + lookSign(look) + lettersOnly(line);
    changes.text(node).insert(at, signs);
    // What was laid over a heading does not go on under it.
    for (const name of Object.keys((style && last?.formats) || {})) {
      changes.format(node, { start: at, end: at + signs.length }, name, undefined);
    }
  });
  return true;
}

const newParagraph = () => `p${crypto.randomUUID().replaceAll('-', '')}`;

/** Of letters that go on in a new paragraph; none under a heading. */
function lookBehind({ held }: Target, style: string | undefined): string {
  const last = held.segments.findLast(({ sign }) => sign !== '');
  return style || !last ? '' : withinOnly(last.sign, 0);
}

/** Their places are no step of a history: when they are taken back, what others wrote in them meanwhile is still there. */
const PLACES = 'places';

/** Paragraphs behind another one, each with a text of its own: a letter costs the same however many there are. */
function addParagraphs(
  writer: Writer,
  target: Target,
  lines: readonly string[],
  style: string | undefined,
): boolean {
  const { changes } = writer;
  const spot = spotBehind(writer, target.id);
  if (!spot) return false;
  const made = lines.map((line) => ({ id: newParagraph(), line }));
  const ids = made.map(({ id }) => id);
  changes.edit(PLACES, target.nodes, () => placeThere(writer, ids, spot));
  changes.edit(EDIT, target.nodes, () => {
    const properties = style ? { style } : likeAnother(writer, target.id);
    const formats = style ? [] : formatsBehind(writer, target);
    const look = lookSign(lookBehind(target, style));
    for (const { id, line } of made) {
      changes.set(id, BEGUN, true);
      setAll(writer, id, properties);
      const letters = look + lettersOnly(line);
      changes.text(id).insert(0, letters);
      for (const format of formats) {
        changes.format(id, { start: 0, end: letters.length }, ...format);
      }
    }
  });
  return true;
}

const setAll = ({ changes }: Writer, id: string, properties: Readonly<Record<string, string>>) => {
  for (const [name, value] of Object.entries(properties)) changes.set(id, name, value);
};

/** What was laid over the last letters goes on, but no link with its look. */
function formatsBehind({ changes }: Writer, { held }: Target): [name: string, value: string][] {
  const { node, from } = held.end;
  const last = held.segments.findLast(({ text }) => text !== '');
  // An empty paragraph has them on its sign.
  const sign = { start: from - 1, end: from };
  const formats = last || from === 0 ? last?.formats : changes.formatsAt(node, sign);
  const isLink = Boolean(formats?.['link']);
  return Object.entries(formats ?? {})
    .filter(([name]) => isTextFormat(name) && !(isLink && /^(?:fill|underline)$/.test(name)))
    .map(([name, value]) => [name, String(value)]);
}

/** At its ends, all that is no letter stays with the letters. */
function placeForBreak({ paragraph, held }: Target, unit: number) {
  const { length } = paragraph.reading.text;
  if (unit === length) return { node: held.end.node, at: held.end.from };
  if (unit > 0) return placeAt(paragraph.reading, held, unit);
  const first = held.segments.find(({ isLeft }) => !isLeft) ?? held.end;
  return { node: first.node, at: first.begin };
}

/** What makes a new paragraph like another one. */
export const likeAnother = ({ changes }: Writer, id: string): Record<string, string> => {
  const own = Object.entries(changes.get(id)).filter(
    ([name]) => (isParagraphFormat(name) && name !== NEW_PAGE) || name === LIKE,
  );
  return { [LIKE]: id, ...Object.fromEntries(own.map(([name, value]) => [name, String(value)])) };
};

/** What follows a heading is text, where the style says so. */
function styleAfter({ opened: { nodes, formats } }: Writer, { paragraph }: Target) {
  const own = valueOf(nodes.properties(paragraph.node), 'pStyle');
  const style = formats.styles.chain('paragraph', own).at(-1);
  const next = valueOf(style?.element, 'next');
  return next === style?.id ? undefined : next;
}

/** Joins a paragraph to the one before; answers where they meet, in characters, or -1 when they do not. */
export function mergeBlock(writer: Writer, place: BlockPlace): number {
  const { changes, now } = writer;
  const own = targetAt(writer, place);
  const before = targetAt(writer, { ...place, block: place.block - 1 });
  if (!own || !before || now.holderOf(own.id) !== now.holderOf(before.id)) return -1;
  // An empty one just goes, so that a heading under it stays a heading.
  const goes = isEmpty(before) && !endsSection(writer, { ...place, block: place.block - 1 });
  changes.edit(EDIT, [...own.nodes, ...before.nodes], () =>
    goes ? changes.claim(before.id, EMPTY) : changes.claim(own.id, JOINED),
  );
  return Array.from(before.paragraph.reading.text).length;
}

export function deleteBlock(writer: Writer, place: BlockPlace): boolean {
  const { changes, now } = writer;
  const found = place.blocks[place.block];
  const id = found && now.idOf(found.node);
  if (id === undefined || found?.within.some(isLocked) || !canGo(writer, place)) return false;
  const target = targetAt(writer, place);
  changes.edit(EDIT, target?.nodes ?? [id], () => {
    for (const part of partsOf(writer, id)) {
      if (target && isEmpty(target)) changes.claim(part, EMPTY);
      else changes.remove(part);
    }
  });
  return true;
}

/** The names of a block, and of all whose text has come to it. */
export function partsOf({ now }: Writer, id: string): ReadonlySet<string> {
  const shown = now
    .flows()
    .get(now.holderOf(id) ?? '')
    ?.find((one) => one.id === id);
  const joined = (shown?.parts ?? []).filter(({ gone }) => !gone).map((part) => part.id);
  return new Set([id, ...joined]);
}

/** A text ends with a paragraph, two tables have one between them, and a section ends with one. */
function canGo(writer: Writer, place: BlockPlace): boolean {
  const { blocks, block } = place;
  const isText = (at: number) => blocks[at]?.kind === 'paragraph';
  if (!isText(block)) return isText(block - 1) || isText(block + 1);
  const target = targetAt(writer, place);
  if (!target) return false;
  return isText(block - 1) || (isText(block + 1) && !endsSection(writer, place));
}

const isEmpty = ({ paragraph, held }: Target) =>
  paragraph.reading.text === '' && held.segments.every(staysAlone);

export function endsSection({ opened: { nodes } }: Writer, { blocks, block }: BlockPlace): boolean {
  const node = blocks[block]?.node;
  return node?.is(W, 'p') === true && childOf(nodes.properties(node), 'sectPr') !== undefined;
}
