import { cellDisplayText } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { shorterDates } from '@dovrane/engines/sheets/dateTexts.ts';
import { fontOf } from './cellLooks.ts';
import type { Measurer } from './gridModel.ts';
import { FONT_SIZE } from './paintGrid.ts';

/** Nobody sees more of a text in one row. */
const LONGEST = 1000;

export const gridFont = () =>
  `${FONT_SIZE}px ${getComputedStyle(document.documentElement).getPropertyValue('--font-body')}`;

/** Texts are measured as they are painted, each once. */
export function measureTexts(options: { date1904: boolean; locale: string }): Measurer | null {
  const context = document.createElement('canvas').getContext('2d');
  if (!context) return null;
  const font = gridFont();
  const widths = new Map<string, number>();
  return {
    text: (cell) => cellDisplayText(cell, options).slice(0, LONGEST),
    shorter: (cell) => shorterDates(cell, options),
    width(text, cell) {
      const own = fontOf(cell?.look, font);
      const key = own === font ? text : `${own} ${text}`;
      const known = widths.get(key);
      if (known !== undefined) return known;
      context.font = own;
      const measured = context.measureText(text).width;
      if (widths.size > 20_000) widths.clear();
      widths.set(key, measured);
      return measured;
    },
    padding: 12,
    isNumber: ({ type }) => type === 'n',
  };
}
