import type { LoroText } from '../../together/loro.ts';
import { cutsFor, type Cut } from './cuts.ts';
import { lettersOnly } from './heldText.ts';
import { placeAt, unitAt } from './places.ts';
import { isShown } from './shownFormats.ts';
import { isTextFormat } from './textProperties.ts';
import { EDIT, targetAt, type BlockPlace, type Target, type Writer } from './writer.ts';

// Commands on the letters of a paragraph. Places count characters of the text that readers show.

/** From one character to another, which is not part of it. */
export type Characters = readonly [from: number, to: number];

export function insertText(writer: Writer, place: BlockPlace, at: number, text: string): boolean {
  const { changes } = writer;
  const target = rangeAt(writer, place, [at, at]);
  const found = target && placeAt(target.paragraph.reading, target.held, target.from);
  if (!found) return false;
  changes.edit(EDIT, target.nodes, () => {
    const letters = found.before + lettersOnly(text) + found.after;
    changes.text(found.node).insert(found.at, letters);
    leaveLink(changes.text(found.node), found.at, found.at + letters.length);
  });
  return true;
}

/** What shows a link is laid over its letters, and would go on with those behind it. */
function leaveLink(text: LoroText, start: number, end: number): void {
  const linkAt = (at: number) => text.sliceDelta(at, at + 1)[0]?.attributes?.['link'];
  if (start === 0 || !linkAt(start - 1) || linkAt(start)) return;
  text.unmark({ start, end }, 'fill');
  text.unmark({ start, end }, 'underline');
}

export function deleteText(writer: Writer, place: BlockPlace, range: Characters): boolean {
  const { changes } = writer;
  const target = rangeAt(writer, place, range);
  const cuts = target ? cutsFor(target.paragraph.reading, target.held.segments, target) : [];
  if (!target || !cuts.length) return false;
  changes.edit(EDIT, target.nodes, () => {
    for (const { node, from, to } of cuts.toReversed()) changes.text(node).delete(from, to - from);
  });
  return true;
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
      changes.text(node).mark({ start, end }, name, value);
    }
  });
  return cuts.length > 0;
}

interface RangeTarget extends Target {
  /** In units of the shown text. */
  from: number;
  to: number;
}

function rangeAt(writer: Writer, place: BlockPlace, range: Characters): RangeTarget | undefined {
  const target = targetAt(writer, place);
  const { text = '' } = target?.paragraph.reading ?? {};
  const [from, to] = range.map((character) => unitAt(text, character));
  return target && from !== undefined && to !== undefined ? { ...target, from, to } : undefined;
}
