import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, W } from '../file/names.ts';
import { formFieldsOf } from '../fields.ts';
import { putLetters } from './editText.ts';
import { FILLED, showsPlaceholder } from './filledControls.ts';
import { thingOf, type Segment } from './heldText.ts';
import { placeAt, unitAt, type Place } from './places.ts';
import type { Revision } from './revisionFormats.ts';
import { EDIT, targetAt, type BlockPlace, type Writer } from './writer.ts';

/**
 * Writes in a field that people fill in, also at its ends, where text would else stand beside it. Characters count from
 * its beginning.
 */
export function insertInField(
  writer: Writer,
  place: BlockPlace,
  key: string,
  character: number,
  text: string,
  revision?: Revision,
): boolean {
  const { changes, opened } = writer;
  const target = targetAt(writer, place);
  const block = place.blocks[place.block];
  const fields = target && block ? formFieldsOf(target.paragraph, block, opened.nodes) : [];
  const field = fields.find((one) => one.key === key);
  if (!target || !field || field.readOnly || field.kind === 'checkbox') return false;
  const { element, from, to, isPlaceholder } = field;
  const within = contentOf(target.held.segments, element, block?.within ?? []);
  const letters = within.filter((one) => one.text !== '');
  const [first, last] = [letters[0], letters.at(-1)];
  let found: Place | undefined;
  if (isPlaceholder || !first || !last) {
    // Without letters, behind the sign with which it begins.
    const { node, from: start, to: end } = first ?? within[0] ?? target.held.end;
    found = plain(node, first ? start : end);
  } else {
    const { reading } = target.paragraph;
    const unit = unitAt(reading.text.slice(from, to), character);
    if (unit === 0) found = plain(first.node, first.from);
    else if (unit === to - from) found = plain(last.node, last.to);
    else if (unit !== undefined) found = placeAt(reading, target.held, from + unit);
  }
  if (!found) return false;
  const { node } = found;
  const control = block?.within.at(-1) === element ? writer.now.idOf(element) : undefined;
  const isFilled = first?.formats?.[FILLED] !== undefined || showsPlaceholder(element);
  changes.edit(EDIT, [...target.nodes, ...(control === undefined ? [] : [control])], () => {
    for (const one of isPlaceholder ? letters.toReversed() : []) {
      changes.text(one.node).delete(one.from, one.to - one.from);
    }
    const range = putLetters(writer, target, found, text, revision);
    if (isFilled) changes.format(node, range, FILLED, 'true');
    if (isFilled && control !== undefined) changes.claim(control, FILLED);
  });
  return true;
}

const plain = (node: string, at: number): Place => ({ node, at, before: '', after: '' });

/** What stands in a control, or in the result of an older field, which begins with a sign. */
function contentOf(
  segments: readonly Segment[],
  field: XmlElement,
  around: readonly XmlElement[],
): readonly Segment[] {
  if (around.includes(field)) return segments;
  if (field.is(W, 'sdt')) return segments.filter(({ within }) => within.includes(field));
  const begin = segments.findIndex((one) => thingOf(one) === field);
  const found: Segment[] = [];
  let depth = 0;
  for (const segment of segments.slice(begin)) {
    const thing = thingOf(segment);
    const type = thing?.is(W, 'fldChar') ? attribute(thing, 'fldCharType') : undefined;
    if (type === 'begin') depth += 1;
    if (type === 'end') depth -= 1;
    if (depth === 0) return found;
    if (found.length > 0 || (depth === 1 && type === 'separate')) found.push(segment);
  }
  return [];
}
