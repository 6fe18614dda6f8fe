import type { XmlElement } from '../../office/xmlNodes.ts';
import { readable, readOnce, unlessBroken, type DeckFile } from './deckFile.ts';
import { elementsOf, partOf } from './names.ts';
import { placeholderOf } from './placeholders.ts';
import { textOfPlace, textOfParagraph } from './plainText.ts';

/** At the foot of each slide, and no part of what it says. */
const AT_THE_FOOT: readonly (string | undefined)[] = ['dt', 'ftr', 'sldNum'];

/** What a slide says, line by line, and then its notes. A broken one says nothing. */
export function slideWords({ package: file, related }: DeckFile, part: string): string[] {
  const slide = unlessBroken(() => readOnce(file, part));
  const shapes = elementsOf(partOf(partOf(slide, 'cSld'), 'spTree'));
  const notes = textOfPlace(readable(file, related('notesSlide', part)), ['body']);
  return [...shapes.flatMap(linesOf), notes]
    .flatMap((text) => text.split('\n'))
    .filter((line) => line.trim() !== '');
}

/** Of a shape, a table, or all shapes of a group. */
function linesOf(shape: XmlElement): string[] {
  if (AT_THE_FOOT.includes(placeholderOf(shape)?.get('type'))) return [];
  if (shape.local === 'p') return [textOfParagraph(shape)];
  return elementsOf(shape).flatMap(linesOf);
}
