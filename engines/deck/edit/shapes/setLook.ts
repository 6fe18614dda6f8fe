import type { ShapeLook } from '../looks/shapeLooks.ts';
import { keyAt, nodeAt, setProperty, wholeOf, type DeckWriter } from '../writer.ts';

/** Cells have these of their own; all else belongs to their table. */
const OF_CELLS: ReadonlySet<ShapeLook> = new Set(['fill', 'lineColour', 'lineWidth', 'lineDash']);

/** One look of a shape, by a value as `looks/shapeLooks.ts` says. */
export function setLook(
  writer: DeckWriter,
  slide: number,
  shape: number,
  look: ShapeLook,
  value: string | number | boolean,
): boolean {
  const node = nodeAt(writer, slide, shape);
  if (node === undefined) return false;
  return setProperty(writer, OF_CELLS.has(look) ? node : wholeOf(node), look, value);
}

/** A fill or the colour of a line, of which a share of 100,000 is seen; "" for none. */
export const seenColour = (colour: string, alpha = 100_000): string =>
  colour !== '' && alpha < 100_000 ? `${colour},${Math.round(alpha)}` : colour;

/** The value of `flip` and of `effects`. */
export const flipped = (across: boolean, down: boolean): string =>
  `${Number(across)},${Number(down)}`;
export const effects = (shadow: boolean, glow: string): string => `${Number(shadow)},${glow}`;

/** By its id; a table has the one that its cells name. */
export function setShapeHidden(
  writer: DeckWriter,
  slide: number,
  id: number,
  hidden: boolean,
): boolean {
  const read = writer.lastRead(keyAt(writer, slide) ?? '');
  const at = read?.scene.shapes.findIndex((one) => (one.id || one.cell?.table) === id) ?? -1;
  const isHidden = read?.scene.hidden_ids?.includes(id) ?? false;
  return at >= 0 && hidden !== isHidden && setLook(writer, slide, at, 'hidden', hidden);
}
