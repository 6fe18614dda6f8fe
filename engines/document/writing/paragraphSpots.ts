import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Story } from '../story.ts';
import type { BlockPlace } from './writer.ts';

/** Paragraphs that make one text, as those of a cell do, asked again after each change. */
export type Paragraphs = () => readonly BlockPlace[];

/** A place within one of them. */
export interface Spot {
  /** Which one. */
  order: number;
  place: BlockPlace;
  at: number;
}

/** All of a text that follow each other, those of tables too; in a cell `deep` is false, as its tables stay apart. */
export function paragraphsIn(
  story: Story,
  container: XmlElement = story.root,
  deep = true,
): readonly BlockPlace[] {
  const { blocks } = story.blocks(container);
  return blocks.flatMap(({ kind, node }, block) => {
    if (kind === 'paragraph') return { story, blocks, block };
    const cells = deep ? (story.table(node)?.grid.cells ?? []) : [];
    return cells.flatMap((cell) => paragraphsIn(story, cell.node));
  });
}

/** With "\n" between paragraphs and "\v" between lines. */
export const textOfAll = (all: readonly BlockPlace[]) =>
  all.map((place) => textAt(place).replaceAll('\n', '\v')).join('\n');

/** One character lies between two of them. Undefined beyond the end. */
export function spotAt(all: readonly BlockPlace[], character: number): Spot | undefined {
  let at = character;
  for (const [order, place] of all.entries()) {
    const length = lengthOf(place);
    if (at <= length) return at < 0 ? undefined : { order, place, at };
    at -= length + 1;
  }
  return undefined;
}

/** In characters. */
export const lengthOf = (place: BlockPlace) => Array.from(textAt(place)).length;

const textAt = ({ story, blocks, block }: BlockPlace) =>
  story.paragraph(blocks[block]?.node)?.reading.text ?? '';
