import { expect, test } from 'vitest';
import { slideOf, type Around } from '../text/samples/slideOf.ts';

const cell = (text: string, look = '', spans = '') =>
  `<a:tc${spans}><a:txBody><a:bodyPr/><a:p>${text && `<a:r><a:t>${text}</a:t></a:r>`}</a:p></a:txBody>${look}</a:tc>`;
const row = (cells: string, height = 400_000) => `<a:tr h="${height}">${cells}</a:tr>`;

const GRID =
  '<a:tblGrid><a:gridCol w="1000000"/><a:gridCol w="2000000"/><a:gridCol w="3000000"/></a:tblGrid>';

function cellsOf(rows: string, options = '', around?: Around, grid = GRID) {
  return slideOf(
    '<p:graphicFrame><p:nvGraphicFramePr><p:cNvPr id="7" name=""/></p:nvGraphicFramePr>' +
      '<p:xfrm><a:off x="10" y="20"/><a:ext cx="6000" cy="9"/></p:xfrm><a:graphic><a:graphicData>' +
      `<a:tbl>${options}${grid}${rows}</a:tbl></a:graphicData></a:graphic></p:graphicFrame>`,
    around,
  );
}

const styled = (id: string, flags = ' firstRow="1" bandRow="1"') =>
  `<a:tblPr${flags}><a:tableStyleId>${id}</a:tableStyleId></a:tblPr>`;

test('a cell covers what it spans, and stands where its columns and rows begin', () => {
  const covered = cell('', '', ' hMerge="1"');
  const cells = cellsOf(
    row(cell('Wide', '', ' gridSpan="2"') + covered + cell('Tall', '', ' rowSpan="9"')) +
      row(cell('a') + cell('b') + cell('', '', ' vMerge="1"')),
  );
  expect(cells.map(({ x, y, w, h, cell }) => [x, y, w, h, cell?.rows, cell?.columns])).toEqual([
    [10, 20, 3_000_000, 400_000, 1, 2],
    [3_000_010, 20, 3_000_000, 800_000, 2, 1],
    [10, 400_020, 1_000_000, 400_000, 1, 1],
    [1_000_010, 400_020, 2_000_000, 400_000, 1, 1],
  ]);
  expect(cells[0]).toMatchObject({ id: 0, geom: 'rect', cell: { table: 7 } });
});

test('a style that the file only names has its look: a strong header and bands', () => {
  const rows = ['Name', 'one', 'two'].map((text) => row(cell(text) + cell('') + cell('')));
  const cells = cellsOf(rows.join(''), styled('{5C22544A-7EE6-4342-B048-85BDC9FD1C3A}'));
  const [head, first, second] = [cells[0], cells[3], cells[6]];
  expect(head).toMatchObject({ fill: [0x4f, 0x81, 0xbd], paras: [[{ b: 1, c: 'ffffff' }]] });
  expect(first?.paras).toEqual([[{ t: 'one', sz: 1800, c: '000000', f: 'Inter' }]]);
  expect(first?.fill).not.toEqual(second?.fill);
  // The header's strong line belongs to both rows.
  expect(head?.cell?.edges?.b).toEqual({ c: [255, 255, 255], w: 38_100 });
  expect(first?.cell?.edges?.t).toEqual(head?.cell?.edges?.b);
});

test('what a cell says itself comes before the style, and its neighbour draws the same line', () => {
  const red = '<a:solidFill><a:srgbClr val="ff0000"/></a:solidFill>';
  const own = `<a:tcPr marL="5" anchor="ctr"><a:lnR w="9">${red}</a:lnR><a:lnB><a:noFill/></a:lnB>${red}</a:tcPr>`;
  const edges =
    '<a:left><a:ln w="1"><a:solidFill><a:schemeClr val="accent2"/></a:solidFill></a:ln></a:left>';
  const xml =
    '<a:tblStyleLst><a:tblStyle styleId="{A}"><a:wholeTbl><a:tcStyle>' +
    `<a:tcBdr>${edges}${edges.replaceAll('left', 'insideH')}</a:tcBdr></a:tcStyle></a:wholeTbl></a:tblStyle></a:tblStyleLst>`;
  const [first, second, , below] = cellsOf(
    row(cell('x', own) + cell('') + cell('')) + row(cell('') + cell('') + cell('')),
    styled('{A}'),
    { parts: { tableStyles: { type: 'tableStyles', xml } } },
  );
  const line = { c: [255, 0, 0], w: 9 };
  expect(first).toMatchObject({
    fill: [255, 0, 0],
    anchor: 'middle',
    ins: [5, 45_720, 91_440, 45_720],
  });
  expect(first?.cell?.edges).toEqual({ l: { c: [0xc0, 0x50, 0x4d], w: 1 }, r: line });
  expect(second?.cell?.edges?.l).toEqual(line);
  expect(below?.cell?.edges).not.toHaveProperty('t');
});

test('a row is as high as its text where the file gives it less', () => {
  const wide = '<a:tblGrid><a:gridCol w="1800000"/></a:tblGrid>';
  const heights = ['Word', 'Some words that need three lines', 'Line<x/>'].map((text) => {
    const [only] = cellsOf(
      row(cell(text.replace('<x/>', '</a:t></a:r><a:br/><a:r><a:t>')), 0),
      '',
      {},
      wide,
    );
    return Math.round(((only?.h ?? 0) / 12_700 - 7.2) / (18 * 1.15));
  });
  expect(heights).toEqual([1, 3, 2]);
});
