import { copyElement } from '../../../office/copyElement.ts';
import { A } from '../../../office/names.ts';
import { escapeText } from '../../../office/xmlEscapes.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../../read/names.ts';
import { textOfParagraph } from '../../read/plainText.ts';
import { blockTextSize } from '../now/blockTexts.ts';
import { readFragment } from '../now/fragments.ts';
import type { DeckWriter } from '../writer.ts';

/** A slide whose questions can be read in other programs; nothing when it says them already, or asks nothing. */
export function withBlockTexts(
  { now, size }: DeckWriter,
  key: string,
  root: XmlElement,
): XmlElement | undefined {
  const texts = now.blockTexts.on(key);
  const say = (slide: XmlElement) =>
    texts.size === 0
      ? []
      : Array.from(slide.all()).flatMap((shape) => {
          const id = partOf(partOf(shape, 'nvSpPr'), 'cNvPr')?.get('id');
          const lines = shape.local === 'sp' ? texts.get(id ?? '') : undefined;
          const body = partOf(shape, 'txBody');
          const isSaid = body && textOf(body) === lines?.join('\n');
          return lines?.length && body && !isSaid ? [{ body, lines }] : [];
        });
  if (say(root).length === 0) return undefined;
  const slide = copyElement(root);
  for (const { body, lines } of say(slide)) write(body, lines, blockTextSize(size));
  return slide;
}

const paragraphsIn = (body: XmlElement) => body.elements().filter(({ local }) => local === 'p');
const textOf = (body: XmlElement) => paragraphsIn(body).map(textOfParagraph).join('\n');

/** Its lines have their own bullets. */
const PLAIN = '<a:pPr marL="0" indent="0"><a:buNone/></a:pPr>';

function write(body: XmlElement, lines: readonly string[], size: number): void {
  for (const paragraph of paragraphsIn(body)) body.remove(paragraph);
  for (const [at, line] of lines.entries()) {
    const look = `<a:rPr sz="${size}"${at === 0 ? ' b="1"' : ''}/>`;
    const written = readFragment(
      `<a:p>${PLAIN}<a:r>${look}<a:t>${escapeText(line)}</a:t></a:r></a:p>`,
    );
    if (written) body.insert(copyElement(written));
  }
  const look = partOf(body, 'bodyPr');
  for (const fit of look?.elements() ?? []) if (/Auto[fF]it$/.test(fit.local)) look?.remove(fit);
  // It is made smaller until it fits.
  look?.insert(new XmlElement(A, 'normAutofit'));
}
