import type { XmlElement } from '../office/xmlNodes.ts';
import type { CellStyle } from './records.ts';

/** The formats that files name by a number alone. */
const BUILT_IN: Readonly<Record<number, string>> = {
  0: 'General',
  1: '0',
  2: '0.00',
  3: '#,##0',
  4: '#,##0.00',
  9: '0%',
  10: '0.00%',
  11: '0.00E+00',
  12: '# ?/?',
  13: '# ??/??',
  14: 'dd/mm/yyyy',
  15: 'd-mmm-yy',
  16: 'd-mmm',
  17: 'mmm-yy',
  18: 'h:mm AM/PM',
  19: 'h:mm:ss AM/PM',
  20: 'h:mm',
  21: 'h:mm:ss',
  22: 'dd/mm/yyyy h:mm',
  37: '#,##0;(#,##0)',
  38: '#,##0;[Red](#,##0)',
  39: '#,##0.00;(#,##0.00)',
  40: '#,##0.00;[Red](#,##0.00)',
  45: 'mm:ss',
  46: '[h]:mm:ss',
  47: 'mm:ss.0',
  48: '##0.0E+0',
  49: '@',
};

/** The number under which files know a format without naming its code. */
export function builtInFormat(code: string): number | undefined {
  const known = Object.entries(BUILT_IN).find(([, one]) => one === code);
  return known && Number(known[0]);
}

const ALIGNMENTS: Readonly<Record<string, CellStyle['horizontal']>> = {
  left: 'left',
  fill: 'left',
  justify: 'left',
  distributed: 'center',
  center: 'center',
  centerContinuous: 'center',
  right: 'right',
};

/** In the order in which cells name them. */
export function readCellStyles(root: XmlElement | undefined): CellStyle[] {
  const below = (name: string) =>
    root
      ?.elements()
      .find(({ local }) => local === name)
      ?.elements() ?? [];
  const own = new Map(
    below('numFmts').map((one) => [Number(one.get('numFmtId')), one.get('formatCode') ?? '']),
  );
  return below('cellXfs')
    .filter(({ local }) => local === 'xf')
    .map((xf) => {
      const id = Number(xf.get('numFmtId') ?? 0);
      const alignment = xf.elements().find(({ local }) => local === 'alignment');
      const horizontal = ALIGNMENTS[alignment?.get('horizontal') ?? ''];
      return {
        numFmt: own.get(id) ?? BUILT_IN[id] ?? 'General',
        ...(horizontal && { horizontal }),
      };
    });
}
