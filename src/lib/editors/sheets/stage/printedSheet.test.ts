import { newWorkbook, type NewCell } from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { expect, it } from 'vitest';
import { printedSheet } from './printedSheet.ts';

const measurer = {
  text: ({ value = '' }: { value?: string }) => value,
  width: (text: string) => text.length * 7,
  padding: 0,
  isNumber: ({ type }: { type: string }) => type === 'n',
};

function printed(columns: number, rows: number) {
  const title: NewCell = { value: 'Name', look: 'heading' };
  const cells = Array.from({ length: rows }, (_, row) =>
    Array.from({ length: columns }, (): NewCell => (row === 0 ? title : { value: row })),
  );
  const [sheet] = readWorkbookAndProperties(newWorkbook([{ name: 'A', rows: cells }])).sheets;
  return sheet && printedSheet(sheet, measurer);
}

it('prints every row with its ground, and puts side by side what is too wide for a page', () => {
  const upright = printed(3, 120);
  expect(upright).toMatchObject({ isLying: false, scale: 1, endsAt: undefined });
  const [band] = upright?.bands ?? [];
  expect(band?.rows.length).toBe(120);
  expect(band?.rows[0]?.grounds.map(({ fill }) => fill)).toEqual(Array(3).fill('eceae4'));
  expect(band?.rows.at(-1)?.texts.map(({ text }) => text)).toEqual(Array(3).fill('119'));

  const wide = printed(40, 2);
  const texts = wide?.bands.map(({ rows }) => rows[1]?.texts.length ?? 0) ?? [];
  expect([wide?.isLying, texts]).toEqual([true, [22, 18]]);
  expect(printed(2, 0)).toBeUndefined();
});
