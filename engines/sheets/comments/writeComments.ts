import { OfficePackage } from '../../office/officePackage.ts';
import { decodeXml, encodeXml } from '../../office/xmlBytes.ts';
import { escapeAttribute, escapeText } from '../../office/xmlEscapes.ts';
import { listedSheets } from '../readWorkbook.ts';
import { placeOfRef } from '../references.ts';
import { writtenText } from '../writtenText.ts';
import { noteDrawing, withNotes, withoutNotes } from './noteShapes.ts';
import type { CellNote } from './records.ts';

/** The workbook without any comments. */
export function stripComments(bytes: Uint8Array): Uint8Array {
  const file = new OfficePackage(bytes);
  for (const { part } of listedSheets(file)) strip(file, part);
  return file.save();
}

/** The workbook with these notes in place of its comments. */
export function writeComments(bytes: Uint8Array, notes: readonly CellNote[]): Uint8Array {
  const file = new OfficePackage(bytes);
  for (const { name, part } of listedSheets(file)) {
    strip(file, part);
    const ofSheet = notes.filter(({ sheet, ref }) => sheet === name && placeOfRef(ref));
    if (ofSheet.length > 0) write(file, part, ofSheet);
  }
  return file.save();
}

const COMMENTS = new Set(['comments', 'threadedComment']);

function strip(file: OfficePackage, sheet: string): void {
  for (const { id, type, target } of file.relationships(sheet)) {
    if (!COMMENTS.has(type)) continue;
    file.unrelate(sheet, id);
    file.drop(target);
  }
  // Buttons and boxes of the sheet may stand in the same drawing.
  const drawing = drawingOf(file, sheet);
  if (!drawing) return;
  const encoded = decodeXml(file.bytes(drawing.target) ?? new Uint8Array());
  const { text, isEmpty } = withoutNotes(encoded.text);
  if (text === encoded.text) return;
  if (!isEmpty) return file.put(drawing.target, encodeXml({ ...encoded, text }));
  file.unrelate(sheet, drawing.id);
  file.drop(drawing.target);
  changeText(file, sheet, (source) => source.replace(LEGACY, ''));
}

const LEGACY = /<(?:[^\s<>/:]+:)?legacyDrawing\s[^>]*(?:\/>|>\s*<\/(?:[^\s<>/:]+:)?legacyDrawing>)/;

/** The drawing that the sheet names as that of its notes. */
function drawingOf(file: OfficePackage, sheet: string) {
  const element = LEGACY.exec(decodeXml(file.bytes(sheet) ?? new Uint8Array()).text)?.[0];
  const id = element && /:id\s*=\s*["']([^"']*)/.exec(element)?.[1];
  return file.relationships(sheet).find((one) => one.id === id && file.has(one.target));
}

function changeText(file: OfficePackage, part: string, change: (text: string) => string): void {
  const encoded = decodeXml(file.bytes(part) ?? new Uint8Array());
  file.put(part, encodeXml({ ...encoded, text: change(encoded.text) }));
}

const MAIN = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const COMMENTS_TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml.comments+xml';
const DRAWING_TYPE = 'application/vnd.openxmlformats-officedocument.vmlDrawing';

function write(file: OfficePackage, sheet: string, notes: readonly CellNote[]): void {
  const comments = freeName(file, (number) => `xl/comments${number}.xml`);
  file.put(comments, new TextEncoder().encode(commentsPart(notes)), COMMENTS_TYPE);
  file.relate(sheet, 'comments', comments);
  const places = notes.flatMap(({ ref }) => placeOfRef(ref) ?? []);
  const drawing = drawingOf(file, sheet);
  if (drawing) return changeText(file, drawing.target, (text) => withNotes(text, places));
  const name = freeName(file, (number) => `xl/drawings/vmlDrawing${number}.vml`);
  file.put(name, new TextEncoder().encode(noteDrawing(places)), DRAWING_TYPE);
  const id = file.relate(sheet, 'vmlDrawing', name);
  changeText(file, sheet, (text) => withDrawing(text, id));
}

function freeName(file: OfficePackage, name: (number: number) => string): string {
  let number = 1;
  while (file.has(name(number))) number += 1;
  return name(number);
}

function commentsPart(notes: readonly CellNote[]): string {
  const authors = [...new Set(notes.map(({ author }) => author))];
  const written = (text: string) => escapeText(writtenText(text));
  const comments = notes.map(({ ref, author, text }) => {
    const run = `<r><t xml:space="preserve">${written(text)}</t></r>`;
    return `<comment ref="${escapeAttribute(ref)}" authorId="${authors.indexOf(author)}"><text>${run}</text></comment>`;
  });
  return [
    '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n',
    `<comments xmlns="${MAIN}"><authors>`,
    ...authors.map((author) => `<author>${written(author)}</author>`),
    '</authors><commentList>',
    ...comments,
    '</commentList></comments>',
  ].join('');
}

/** What stands behind the drawing of notes, as the schema orders a sheet. */
const BEHIND =
  /<(?:[^\s<>/:]+:)?(?:legacyDrawingHF|drawingHF|picture|oleObjects|controls|webPublishItems|tableParts|extLst)[\s/>]|<\/(?:[^\s<>/:]+:)?worksheet\s*>/;

function withDrawing(text: string, id: string): string {
  const prefix = /<((?:[^\s<>/:]+:)?)worksheet[\s>]/.exec(text)?.[1] ?? '';
  // Behind the rows: texts in cells cannot look like these, and cells can have lists of their own.
  const rows = Math.max(text.lastIndexOf(`</${prefix}sheetData>`), 0);
  const at = rows + text.slice(rows).search(BEHIND);
  const element = `<${prefix}legacyDrawing xmlns:r="${OFFICE}" r:id="${id}"/>`;
  return text.slice(0, at) + element + text.slice(at);
}
