import type { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { escapeText } from '@dovrane/engines/office/xmlEscapes.ts';
import type { Look, Words } from '../blocks.ts';
import { append, BODY, NOTES, rootOf, W } from './parts.ts';

/** Writes words as runs; their links and footnotes go into the parts of the file where they belong. */
export function writeWords(file: OfficePackage, words: Words, part = BODY): string {
  return words
    .map((piece) => {
      if ('note' in piece) return noteMark(addNote(file, piece.note));
      const run = runOf(piece.text, piece);
      if (piece.href === undefined) return run;
      const id = file.relate(part, 'hyperlink', piece.href, true);
      return `<w:hyperlink r:id="${id}" w:history="1">${run}</w:hyperlink>`;
    })
    .join('');
}

function runOf(text: string, { bold, italic, struck, code, href }: Look): string {
  const style = code ? 'HTMLCode' : href === undefined ? undefined : 'Hyperlink';
  const look = [
    style && `<w:rStyle w:val="${style}"/>`,
    bold && '<w:b/><w:bCs/>',
    italic && '<w:i/><w:iCs/>',
    struck && '<w:strike/>',
  ]
    .filter(Boolean)
    .join('');
  return `<w:r>${look && `<w:rPr>${look}</w:rPr>`}${textOf(text)}</w:r>`;
}

export function textOf(text: string): string {
  return text
    .split('\n')
    .map((line) => `<w:t xml:space="preserve">${escapeText(line)}</w:t>`)
    .join('<w:br/>');
}

const noteMark = (id: number) =>
  `<w:r><w:rPr><w:rStyle w:val="FootnoteReference"/></w:rPr><w:footnoteReference w:id="${id}"/></w:r>`;

function addNote(file: OfficePackage, words: Words): number {
  const notes = rootOf(file, NOTES);
  const id = 1 + Math.max(...notes.elements().map((note) => Number(note.get('id', W))));
  const mark = '<w:r><w:rPr><w:rStyle w:val="FootnoteReference"/></w:rPr><w:footnoteRef/></w:r>';
  const text = writeWords(file, [{ text: ' ' }, ...words], NOTES);
  append(
    notes,
    `<w:footnote w:id="${id}"><w:p><w:pPr><w:pStyle w:val="FootnoteText"/></w:pPr>${mark}${text}</w:p></w:footnote>`,
  );
  return id;
}
