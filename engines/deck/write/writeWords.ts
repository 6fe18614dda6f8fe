import type { OfficePackage } from '../../office/officePackage.ts';
import { escapeAttribute, escapeText } from '../../office/xmlEscapes.ts';
import type { NewPiece, NewWords } from './newSlide.ts';

/** What is written needs to know of the slide on which it stands. */
export interface SlidePart {
  file: OfficePackage;
  part: string;
  language: string;
  /** The parts of all slides, to which links can lead. */
  slides: readonly string[];
}

export const textOf = (words: NewWords): string => words.map(({ text }) => text).join('');

export function writeParagraph(words: NewWords, slide: SlidePart, properties = ''): string {
  const runs = words.map((piece) => writeRun(piece, slide)).join('');
  return `<a:p>${properties}${runs}<a:endParaRPr lang="${escapeAttribute(slide.language)}"/></a:p>`;
}

function writeRun({ text, bold, italic, href }: NewPiece, slide: SlidePart): string {
  const link = href === undefined ? '' : writeLink(href, slide);
  const look = `lang="${escapeAttribute(slide.language)}"${bold ? ' b="1"' : ''}${italic ? ' i="1"' : ''}`;
  return text
    .split('\n')
    .map((line) => `<a:r><a:rPr ${look}>${link}</a:rPr><a:t>${escapeText(line)}</a:t></a:r>`)
    .join('<a:br/>');
}

/** Nothing when it leads to a slide that is not there, or to something else than a page or a mailbox. */
function writeLink(href: string, { file, part, slides }: SlidePart): string {
  const [, number] = /^#(\d+)$/.exec(href) ?? [];
  if (number !== undefined) {
    const target = slides[Number(number) - 1];
    if (target === undefined) return '';
    const id = file.relate(part, 'slide', target);
    return `<a:hlinkClick r:id="${id}" action="ppaction://hlinksldjump"/>`;
  }
  const address = URL.canParse(href) ? new URL(href) : undefined;
  if (!address || !['https:', 'http:', 'mailto:'].includes(address.protocol)) return '';
  return `<a:hlinkClick r:id="${file.relate(part, 'hyperlink', address.href, true)}"/>`;
}
