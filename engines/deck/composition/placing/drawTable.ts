import { columnWidths, TABLE } from '../../write/writeTable.ts';
import { heightOf, linesOf } from '../../write/fitText.ts';
import { solid } from './inks.ts';
import type { ObjectOf } from './drawForms.ts';
import { namesXml, placeXml, type Sheet } from './sheet.ts';
import { textXml, type Letters } from './texts.ts';

const SIDES = ['lnL', 'lnR', 'lnT', 'lnB'];

export function drawTable(object: ObjectOf<'table'>, sheet: Sheet): string {
  const { headers, rows, fontSize, cellPadding, headerBg, headerColor, stripedRows } = object.props;
  const { paints, theme, unit } = sheet;
  const all = headers.length > 0 ? [headers, ...rows] : rows;
  const columns = Math.max(1, ...all.map((row) => row.length));
  if (all.length === 0) return '';
  const cells = all.map((row) => Array.from({ length: columns }, (_, at) => row[at] ?? ''));
  const widths = columnWidths(cells, Math.round(object.w * unit));
  const edge = `<a:ln* w="${Math.round(unit)}">${solid(paints.ink(object.props.borderColor, 'border'))}</a:ln*>`;
  const edges = SIDES.map((side) => edge.replaceAll('ln*', side)).join('');
  const margin = Math.round(cellPadding * unit);
  const written = cells.map((row, at) => {
    const isHead = headers.length > 0 && at === 0;
    const body = at - (headers.length > 0 ? 1 : 0);
    const letters: Letters = {
      size: fontSize,
      ink: isHead ? paints.ink(headerColor, 'text-inverse') : paints.ink(undefined),
      font: theme.fonts.body,
      bold: isHead,
    };
    const isTinted = stripedRows && body % 2 === 1;
    const ground = isHead ? headerBg : isTinted ? 'var(--dv-old-surface)' : undefined;
    const looks = `marL="${margin}" marR="${margin}" marT="${margin}" marB="${margin}" anchor="t"`;
    const points = (fontSize * unit) / 12_700;
    const lines = row.map((text, column) =>
      linesOf(text, points, (widths[column] ?? 0) - 2 * margin),
    );
    const height = Math.round(heightOf(Math.max(...lines), points) * (1.4 / 1.2)) + 2 * margin;
    const fill = paints.fill(ground, object);
    const texts = row.map((text, column) => {
      const room = { w: (widths[column] ?? 0) / unit, h: 10_000 };
      const words = textXml([{ runs: text ? [{ text }] : [], level: 0 }], letters, room, sheet);
      // What a cell says of its text stands in its own properties.
      const said = words.replace(/<a:bodyPr.*?<\/a:bodyPr>/, '<a:bodyPr/>');
      return `<a:tc><a:txBody>${said}</a:txBody><a:tcPr ${looks}>${edges}${fill}</a:tcPr></a:tc>`;
    });
    return { height, xml: `<a:tr h="${height}">${texts.join('')}</a:tr>` };
  });
  const h = written.reduce((sum, { height }) => sum + height, 0) / unit;
  const grid = widths.map((width) => `<a:gridCol w="${width}"/>`).join('');
  const first = headers.length > 0 ? ' firstRow="1"' : '';
  const table = `<a:tbl><a:tblPr${first}/><a:tblGrid>${grid}</a:tblGrid>${written.map(({ xml }) => xml).join('')}</a:tbl>`;
  return `<p:graphicFrame><p:nvGraphicFramePr>${namesXml(object, sheet)}<p:cNvGraphicFramePr><a:graphicFrameLocks noGrp="1"/></p:cNvGraphicFramePr><p:nvPr/></p:nvGraphicFramePr>${placeXml({ ...object, h }, sheet, { prefix: 'p' })}<a:graphic><a:graphicData uri="${TABLE}">${table}</a:graphicData></a:graphic></p:graphicFrame>`;
}
