import type { SourceError } from '#lib/knowledge/channels.ts';
import { MEGABYTE } from '../../common/body.ts';

/** In bytes. A larger file is not read at all. */
export const LARGEST_READ = 100 * MEGABYTE;

/** A heading or a paragraph of a file, in the order in which people read it. */
export interface Block {
  text: string;
  /** Of a heading: 0 for the title of the whole, 1 for the outermost ones below it. */
  level?: number | undefined;
  /** From 1; none where a file has no pages. */
  page?: number | undefined;
  /** Its page is a slide. */
  isSlide?: boolean;
  /** The sheet of a workbook on which it stands. */
  sheet?: string | undefined;
  /**
   * Stands around the text: a table of contents, a menu, what every page repeats. It has the words of many questions and
   * no answer, so nobody is led there.
   */
  aside?: boolean | undefined;
  /** On no page of its own: the headers, footers and comments of a Word file. */
  isAround?: boolean;
}

/** Thrown for a file that says nothing that could be read. */
export class NothingToRead extends Error {
  override name = 'NothingToRead';
  readonly code: SourceError;

  constructor(code: SourceError, detail = '') {
    super(`${code} ${detail}`.trimEnd());
    this.code = code;
  }
}

/** "Illness ......... 12" */
export const CONTENTS_LINE = /(?:\.{3,}|…{2,}|(?:\. ){3,})\s*\d{1,4}$/;

/** A long line without an end goes on in the next one: it was only broken there to fit. */
export const runsOn = (line: string) =>
  line.length >= 50 ? !/[.!?:][)"'»”’]?$/.test(line) : /\p{L}[-\u00ad]$/u.test(line);

/** Joins a word that was cut at the end of a line. */
export function joinLines(one: string, next: string): string {
  const isCut = /\p{L}[-\u00ad]$/u.test(one) && /^\p{Ll}/u.test(next);
  return isCut ? one.slice(0, -1) + next : `${one} ${next}`;
}
