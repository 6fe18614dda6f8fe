import type { Place } from '../scene.ts';
import { heightOf, linesOf } from './fitText.ts';
import type { NewTable, NewWords } from './newSlide.ts';
import { TABLE_STYLE } from './template/tableStyle.ts';
import { textOf, writeParagraph, type SlidePart } from './writeWords.ts';

export const TABLE = 'http://schemas.openxmlformats.org/drawingml/2006/table';

const SIZES = [18, 16, 14, 12, 11, 10, 9, 8, 7, 6];
/** Left and right of a cell's text, and above and below it, as a share of the font size. */
const SIDE = 91_440;
const ABOVE = 0.45;
const EMU_PER_POINT = 12_700;

/** The table, and how high it becomes. */
export function writeTable({ rows }: NewTable, place: Place, slide: SlidePart) {
  const columns = Math.max(1, ...rows.map((row) => row.length));
  const texts = rows.map((row) => Array.from({ length: columns }, (_, at) => row[at] ?? []));
  const widths = columnWidths(
    texts.map((row) => row.map(textOf)),
    place.w,
  );
  const heightsAt = (size: number) =>
    texts.map((row) => {
      const lines = row.map((words, at) => {
        return linesOf(textOf(words), size, (widths[at] ?? 0) - 2 * SIDE);
      });
      return Math.round(heightOf(Math.max(...lines), size) + 2 * ABOVE * size * EMU_PER_POINT);
    });
  const size = SIZES.find((one) => sum(heightsAt(one)) <= place.h) ?? 6;
  const heights = heightsAt(size);
  const numeric = widths.map((_, at) => texts.slice(1).every((row) => isNumber(row[at] ?? [])));
  const above = Math.round(ABOVE * size * EMU_PER_POINT);

  const cell = (words: NewWords, at: number) => {
    const align = numeric[at] ? ' algn="r"' : '';
    const text = writeParagraph(words, slide, `<a:pPr${align}/>`)
      .replaceAll('<a:rPr ', `<a:rPr sz="${size * 100}" `)
      .replaceAll('<a:endParaRPr ', `<a:endParaRPr sz="${size * 100}" `);
    return `<a:tc><a:txBody><a:bodyPr/><a:lstStyle/>${text}</a:txBody><a:tcPr marL="${SIDE}" marR="${SIDE}" marT="${above}" marB="${above}" anchor="ctr"/></a:tc>`;
  };
  const grid = widths.map((width) => `<a:gridCol w="${width}"/>`).join('');
  const written = texts.map(
    (row, at) => `<a:tr h="${heights[at]}">${row.map(cell).join('')}</a:tr>`,
  );
  return {
    xml: `<a:tbl><a:tblPr firstRow="1"><a:tableStyleId>${TABLE_STYLE}</a:tableStyleId></a:tblPr><a:tblGrid>${grid}</a:tblGrid>${written.join('')}</a:tbl>`,
    height: sum(heights),
  };
}

const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);

/** In letters: the edges of a cell, and that headings are bold. */
const ROOM_FOR_WORD = 4;

/** Columns with more to say are wider, and none cuts a word of usual length. All rows have as many cells. */
export function columnWidths(texts: readonly (readonly string[])[], width: number): number[] {
  const weights = (texts[0] ?? []).map((_, at) => {
    const cells = texts.map((row) => row[at] ?? '');
    const longest = Math.max(...cells.map((text) => text.length));
    const word = Math.max(...cells.flatMap((text) => text.split(/\s/)).map((one) => one.length));
    return Math.max(8, word + ROOM_FOR_WORD, Math.min(40, longest));
  });
  return weights.map((weight) => Math.floor((width * weight) / sum(weights)));
}

/** Such as "1,200", "12 %" or "CHF 40"; they stand below each other by their last digit. */
const isNumber = (words: NewWords) => /^\D{0,4}\d[\d\s.,'’]*\D{0,3}$/u.test(textOf(words).trim());
