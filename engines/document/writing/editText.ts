import { insideOf } from '../text/readParagraph.ts';
import { cutsFor, thingsAt } from './cuts.ts';
import { lettersOnly, type Segment } from './heldText.ts';
import { placeAt, unitAt, type Place } from './places.ts';
import { formatsForNew, type Revision } from './revisionFormats.ts';
import { isShown } from './shownFormats.ts';
import { isTextFormat } from './textProperties.ts';
import { EDIT, targetAt, type BlockPlace, type Target, type Writer } from './writer.ts';

// Commands on the letters of a paragraph. Places count characters of the text that readers show.

/** From one character to another, which is not part of it. */
export type Characters = readonly [from: number, to: number];

/** As a revision, when there is one. */
export function insertText(
  writer: Writer,
  place: BlockPlace,
  at: number,
  text: string,
  revision?: Revision,
): boolean {
  const target = rangeAt(writer, place, [at, at]);
  const found = target && placeAt(target.paragraph.reading, target.held, target.from);
  if (!found) return false;
  putLetters(writer, target, found, text, revision);
  return true;
}

/** Tells where they stand in the held text. */
export function putLetters(
  writer: Writer,
  target: Target,
  place: Place,
  text: string,
  revision?: Revision,
): { start: number; end: number } {
  const letters = place.before + lettersOnly(text) + place.after;
  return putHeld(writer, target, place, letters, revision);
}

/** The same for what is written as it is held. */
export function putHeld(
  { changes }: Writer,
  { nodes, held: { segments } }: Target,
  place: Place,
  letters: string,
  revision?: Revision,
): { start: number; end: number } {
  const { node, at: start } = place;
  const range = { start, end: start + letters.length };
  changes.edit(EDIT, nodes, () => {
    changes.text(node).insert(start, letters);
    const inherited = changes.formatsAt(node, range);
    for (const format of formatsForNew(segments, place, inherited, revision)) {
      changes.format(node, range, ...format);
    }
    if (!isBehindLink(segments, place)) return;
    // A link and what shows it would go on with these.
    for (const name of ['link', 'fill', 'underline']) changes.format(node, range, name, undefined);
  });
  return range;
}

function isBehindLink(segments: readonly Segment[], { node, at }: Place): boolean {
  const linkOf = (one: Segment | undefined) => one?.formats?.['link'];
  const own = segments.filter((one) => one.node === node);
  const link = linkOf(own.findLast(({ to }) => to <= at));
  return link !== undefined && link !== linkOf(own.find(({ to }) => to > at));
}

/** `withThings`: also the pictures and notes at both ends, where somebody has chosen all of a paragraph. */
export function deleteText(
  writer: Writer,
  place: BlockPlace,
  range: Characters,
  withThings = false,
): boolean {
  const { changes } = writer;
  const target = rangeAt(writer, place, range);
  if (!target) return false;
  const { reading } = target.paragraph;
  const { segments } = target.held;
  const letters = cutsFor(reading, segments, target);
  if (letters.length === 0) return false;
  const beside = (unit: number) => (withThings ? thingsAt(reading, segments, unit) : []);
  const cuts = [...beside(0), ...letters, ...beside(reading.text.length)];
  changes.edit(EDIT, target.nodes, () => {
    for (const { node, from, to } of cuts.toReversed()) changes.text(node).delete(from, to - from);
  });
  return true;
}

/** Whether somebody may write there in the place of these letters. */
export function canReplace(writer: Writer, place: BlockPlace, range: Characters): boolean {
  const target = rangeAt(writer, place, range);
  if (!target) return false;
  const { reading } = target.paragraph;
  if (target.from === target.to) return placeAt(reading, target.held, target.from) !== undefined;
  if (range.some((at) => insideOf(reading, at)[0] > 0)) return false;
  return cutsFor(reading, target.held.segments, target).length > 0;
}

/** Names and values are those of the callers. */
export function applyFormat(
  writer: Writer,
  place: BlockPlace,
  range: Characters,
  key: string,
  value: string,
): boolean {
  const isRaised = key === 'superscript' || key === 'subscript';
  const [name, chosen] = isRaised ? ['raised', value === 'true' ? key : 'baseline'] : [key, value];
  const target = rangeAt(writer, place, range);
  if (!target || !isTextFormat(name)) return false;
  const { look, reading } = target.paragraph;
  const isSo = reading.stretches.every(
    ({ at, text, piece }) =>
      at >= target.to ||
      at + text.length <= target.from ||
      isShown(writer.opened.formats.text(look, Math.max(0, piece.look)), name, chosen),
  );
  return isSo || mark(writer, target, name, chosen);
}

/** An empty address takes a link away. */
export function setLink(
  writer: Writer,
  place: BlockPlace,
  range: Characters,
  address: string,
): boolean {
  const target = rangeAt(writer, place, range);
  return target !== undefined && mark(writer, target, 'link', address);
}

function mark({ changes }: Writer, target: RangeTarget, name: string, value: string): boolean {
  const cuts = cutsFor(target.paragraph.reading, target.held.segments, target);
  const byNode = Map.groupBy(cuts, ({ node }) => node);
  changes.edit(EDIT, target.nodes, () => {
    for (const [node, own] of byNode) {
      const [start, end] = [own[0]?.from ?? 0, own.at(-1)?.to ?? 0];
      changes.format(node, { start, end }, name, value);
    }
  });
  return cuts.length > 0;
}

interface RangeTarget extends Target {
  /** In units of the shown text. */
  from: number;
  to: number;
}

export function rangeAt(
  writer: Writer,
  place: BlockPlace,
  range: Characters,
): RangeTarget | undefined {
  const target = targetAt(writer, place);
  const { text = '' } = target?.paragraph.reading ?? {};
  const [from, to] = range.map((character) => unitAt(text, character));
  return target && from !== undefined && to !== undefined ? { ...target, from, to } : undefined;
}
