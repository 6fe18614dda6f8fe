import { WP } from '../../office/names.ts';
import { putHeld, rangeAt } from './editText.ts';
import { lookSign, thingOf } from './heldText.ts';
import { BYTES, newPictureId, pictureSign, type NewPicture } from './newPictures.ts';
import { placeAt } from './places.ts';
import { asFormat, type Revision } from './revisionFormats.ts';
import { EDIT, type BlockPlace, type Writer } from './writer.ts';

// What stands in a text and is no letter: pictures, and the numbers of notes.

/**
 * Puts a sign there, which `make` writes within the same link or control as the letters around it. `also` belongs to the
 * same step. False where nobody can write.
 */
export function putThing(
  writer: Writer,
  place: BlockPlace,
  character: number,
  make: (beside: string) => string,
  { also = () => {}, revision }: { also?: () => void; revision?: Revision | undefined } = {},
): boolean {
  const target = rangeAt(writer, place, [character, character]);
  const found = target && placeAt(target.paragraph.reading, target.held, target.from);
  if (!found) return false;
  const { node, at } = found;
  const own = target.held.segments.filter((one) => one.node === node && one.text !== '');
  const [before, next] = [own.findLast(({ from }) => from < at), own.find(({ to }) => to > at)];
  const beside = before === next ? (before?.sign ?? '') : '';
  const follows = next && (next.from < at || (next.from === at && next.begin === at));
  const sign = make(beside) + (follows ? lookSign(next.sign) : '');
  writer.changes.edit(EDIT, target.nodes, () => {
    putHeld(writer, target, found, sign, revision);
    also();
  });
  return true;
}

/** Its bytes are no step of a history: they can be large, and are there again when the picture comes back. */
const PICTURES = 'pictures';

export function insertPicture(
  writer: Writer,
  place: BlockPlace,
  character: number,
  picture: NewPicture,
  revision?: Revision,
): boolean {
  const { changes } = writer;
  const id = newPictureId();
  const sign = (beside: string) => pictureSign(id, picture, beside);
  if (!putThing(writer, place, character, sign, { revision })) return false;
  changes.edit(PICTURES, [], () => changes.set(id, BYTES, picture.bytes));
  return true;
}

/** Takes away the first one that stands in the line there; a revision only proposes it. */
export function deletePicture(
  writer: Writer,
  place: BlockPlace,
  character: number,
  revision?: Revision,
): boolean {
  const { changes } = writer;
  const target = rangeAt(writer, place, [character, character]);
  const { things = [] } = target?.paragraph.reading ?? {};
  const found = things.find(({ at, thing }) => at === target?.from && thing.child(WP, 'inline'));
  const segment = target?.held.segments.find((one) => found && thingOf(one) === found.thing);
  if (!target || !segment) return false;
  const { node, from: start, to: end } = segment;
  changes.edit(EDIT, target.nodes, () => {
    if (revision) changes.format(node, { start, end }, 'del', asFormat(revision));
    else changes.text(node).delete(start, end - start);
  });
  return true;
}
