import { formatParagraph } from './editText.ts';
import { levelAt, listAt, listThere } from './paragraphLooks.ts';
import type { DeckWriter } from '../writer.ts';

// Paragraphs are known by one of their runs.

/** "none", "bullet", or "arabicPeriod" and the like, as files name numbers. */
export const setList = (writer: DeckWriter, slide: number, run: number, kind: string): boolean =>
  formatParagraph(writer, slide, run, { list: listThere(writer, slide, run, kind) });

export const toggleBullet = (writer: DeckWriter, slide: number, run: number): boolean =>
  setList(writer, slide, run, listAt(writer, slide, run) === 1 ? 'none' : 'bullet');

/** As scenes have it in `pa`. */
export const setAlignment = (
  writer: DeckWriter,
  slide: number,
  run: number,
  alignment: number,
): boolean => formatParagraph(writer, slide, run, { align: `${alignment}` });

/** As scenes have it in `lsp`. */
export const setSpacing = (
  writer: DeckWriter,
  slide: number,
  run: number,
  spacing: number,
): boolean => formatParagraph(writer, slide, run, { spacing: `${Math.round(spacing)}` });

/** One level further in or out. */
export function indent(writer: DeckWriter, slide: number, run: number, step: number): boolean {
  const level = levelAt(writer, slide, run) + Math.sign(step);
  return level >= 0 && level <= 8 && formatParagraph(writer, slide, run, { level: `${level}` });
}
