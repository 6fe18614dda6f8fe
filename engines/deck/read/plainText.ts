import type { XmlElement } from '../../office/xmlNodes.ts';
import { elementsOf, partOf } from './names.ts';
import { placeholderOf } from './placeholders.ts';

/** The words of the first place of a kind: a slide's title, or what its notes say. */
export function textOfPlace(part: XmlElement | undefined, types: readonly string[]): string {
  const shape = elementsOf(partOf(partOf(part, 'cSld'), 'spTree')).find((one) =>
    types.includes(placeholderOf(one)?.get('type') ?? ''),
  );
  const paragraphs = partOf(shape, 'txBody')?.elements() ?? [];
  return paragraphs
    .filter(({ local }) => local === 'p')
    .map(textOfParagraph)
    .join('\n')
    .trim();
}

export const textOfParagraph = (paragraph: XmlElement): string =>
  [...paragraph.all()]
    .map((one) => (one.local === 't' ? one.text : one.local === 'br' ? '\n' : ''))
    .join('');
