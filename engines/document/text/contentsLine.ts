import type { Look } from '../formats/formats.ts';
import { readCode, type OpenField } from './fieldCodes.ts';
import type { Reading } from './readParagraph.ts';

/**
 * Where the page number of a line in a table of contents stands; undefined for all other paragraphs. Such lines are
 * made from the headings: they are shown and lead to them, but hold no text that anybody could write in.
 */
export function pageNumberAt(
  { text, fields }: Reading,
  { format }: Look,
  open: OpenField | undefined,
): number | undefined {
  const hasLeader = format.tabs?.some(
    ({ alignment, leader }) => (alignment === 'right' || alignment === 'end') && leader !== '',
  );
  const number = hasLeader ? /\t\s*(\d+)\s*$/.exec(text) : null;
  if (!number) return undefined;
  const codes = fields.map(({ code }) => code);
  for (let field = open; field; field = field.outer) codes.push(field.code);
  return codes.some((code) => readCode(code).kind === 'TOC') ? number.index : undefined;
}
