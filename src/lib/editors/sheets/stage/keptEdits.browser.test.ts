import { editKey } from '@dovrane/engines/sheets/editing/rebaseEdits.ts';
import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { expect, test } from 'vitest';
import { profile } from '#lib/bridge/account/accountStores.ts';
import { KeptEdits } from './keptEdits.ts';

test('of typed cells, those come back that are not stored, as they were typed last', async () => {
  profile.set({ userId: 'ada', email: 'ada@example.org', firstName: 'Ada', lastName: '' });
  const book = readWorkbookAndProperties(newWorkbook([{ name: 'Trip', rows: [[{ value: 1 }]] }]));
  const place = { thing: crypto.randomUUID(), file: 'trip.xlsx' };
  const kept = new KeptEdits(place);
  let pending = new Map<string, SheetEdit>();
  const type = (...cells: [ref: string, value: string][]) => {
    const edits = cells.map(([ref, value]) => ({ sheet: 0, ref, value }));
    pending = new Map([...pending, ...edits.map((edit) => [editKey(edit), edit] as const)]);
    kept.follow(pending, book, new Set());
  };
  type(['A1', '2'], ['B1', '3'], ['C1', '4']);
  type(['B1', '5']);
  type(['D1', '6']);
  pending = new Map([...pending].filter(([, { ref }]) => ref !== 'C1'));
  kept.follow(pending, book, new Set());
  type(['D1', '7']);
  await kept.leave();

  const back: string[] = [];
  const next = new KeptEdits(place);
  await next.bringBack(
    () => book,
    ({ clean }) => back.push(...clean.map(({ ref, value }) => `${ref} ${value}`)),
  );
  expect(back.toSorted()).toEqual(['A1 2', 'B1 5', 'D1 7']);
});
