import { lineAt, pdfFile } from '../../common/pdfFile.ts';
import type { SchoolTrip } from './words.ts';

const SECTIONS_A_PAGE = 3;
/** In letters, as wide as a page allows. */
const LINE = 84;

/** A few pages to read, each with three sections. */
export function handbookPdf({ title, sections }: SchoolTrip['handbook']): Uint8Array {
  const pages: string[] = [];
  for (let from = 0; from < sections.length; from += SECTIONS_A_PAGE) {
    let y = 770;
    const lines = from === 0 ? [lineAt(56, y, 22, 'bold', title)] : [];
    for (const { heading, text } of sections.slice(from, from + SECTIONS_A_PAGE)) {
      lines.push(lineAt(56, (y -= 48), 15, 'bold', heading));
      y -= 8;
      for (const line of wrapped(text)) lines.push(lineAt(56, (y -= 17), 11, 'regular', line));
    }
    pages.push(lines.join('\n'));
  }
  return pdfFile(title, pages);
}

function wrapped(text: string): string[] {
  const lines = [''];
  for (const word of text.split(' ')) {
    const line = lines.at(-1) ?? '';
    if (line.length + word.length < LINE) lines[lines.length - 1] = `${line} ${word}`.trimStart();
    else lines.push(word);
  }
  return lines;
}
