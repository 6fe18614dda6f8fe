import { createHash } from 'node:crypto';
import { applyEdits } from '@dovrane/engines/sheets/editing/applyEdits.ts';
import type { CellEdit } from '@dovrane/engines/sheets/editing/edits.ts';
import { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { forgetUnsavedWork, hasUnsavedWork } from '#lib/bridge/device/unsavedWork.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { openSheets } from './openSheets.ts';
import type { SheetHost } from './sheetSession.svelte.ts';

/** How long formulas take. */
let calculates = 0;
/** Whether the engine knows what they ask for. */
let fails = false;

// Digests take no time of their own: only the clock of the test says what comes first.
vi.mock('#lib/bridge/api/hex.ts', () => ({
  sha256Hex: async (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex'),
}));
// The engines work in the test itself, in place of their workers.
vi.mock('../engine/workbookEngine.ts', () => ({
  readWorkbook: async (bytes: Uint8Array) => readWorkbookAndProperties(bytes),
  applyCellEdits: async (bytes: Uint8Array, edits: CellEdit[], ...others: [Uint8Array, boolean]) =>
    edits.length === 0 ? bytes : applyEdits(bytes, edits, ...others),
}));
vi.mock('../formulas/sheetEvaluator.ts', () => ({
  LONGEST_MS: 30_000,
  // B3 doubles B2.
  createSheetEvaluator: () => ({
    async evaluate(bytes: Uint8Array) {
      await new Promise((resolve) => setTimeout(resolve, calculates));
      const cells = readWorkbookAndProperties(bytes).sheets[0]?.cells;
      const value = 2 * Number(cells?.get('B2')?.value);
      if (fails) return [{ name: 'Trip', values: new Map([['B3', null]]) }];
      const isKnown = cells?.get('B3')?.value === String(value);
      return [{ name: 'Trip', values: new Map(isKnown ? [] : [['B3', { type: 'n', value }]]) }];
    },
    dispose() {},
  }),
}));

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => {
  forgetUnsavedWork();
  vi.useRealTimers();
});

const rows = [
  ['What', 'Cost'],
  ['Train', 120],
  ['Double', '=B2*2'],
];
/** `double` is what another program has made of the formula. */
const tripWith = (double: number) =>
  applyEdits(
    newWorkbook([{ name: 'Trip', rows: rows.map((row) => row.map((value) => ({ value }))) }]),
    [{ sheet: 0, ref: 'B3', value: { kind: 'result', result: { type: 'n', value: double } } }],
  );

/** A file that several people write, each with what it was for them before. */
async function openFile(bytes = tripWith(240)) {
  [calculates, fails] = [0, false];
  const file = { bytes, etag: await sha256Hex(new Uint8Array(bytes)), writes: 0 };
  const transport: SheetHost['transport'] = {
    mediaUrl: () => '',
    readAsset: async () => new Uint8Array(file.bytes),
    async writeAsset(_path, bytes, etag) {
      if (etag !== file.etag)
        return { status: 412, etag: file.etag, changed: false, reason: 'etag_mismatch' };
      Object.assign(file, { bytes, etag: await sha256Hex(new Uint8Array(bytes)) });
      file.writes += 1;
      return { status: 200, etag: file.etag, changed: true, reason: null };
    },
  };
  const session = await openSheets({ artifactId: 'trip', canWrite: true, transport }, [
    { relPath: 'Trip.XLSX' },
  ]);
  const stored = (ref: string) =>
    readWorkbookAndProperties(file.bytes).sheets[0]?.cells.get(ref)?.value;
  /** What somebody else writes. */
  const change = async (ref: string, text: string) => {
    const bytes = applyEdits(file.bytes, [{ sheet: 0, ref, value: { kind: 'number', text } }]);
    Object.assign(file, { bytes, etag: await sha256Hex(new Uint8Array(bytes)) });
  };
  return { session, file, stored, change };
}

async function pass(ms: number) {
  for (let passed = 0; passed < ms; passed += 100) await vi.advanceTimersByTimeAsync(100);
}

const edit = (ref: string, value: string) => ({ sheet: 0, ref, value });

it('saves what formulas give, and what is taken back is as the file had it', async () => {
  const { session, file, stored } = await openFile();
  session.type(edit('B2', '100'));
  await pass(2000);
  expect([stored('B2'), stored('B3'), session.status]).toEqual(['100', '200', 'saved']);
  session.type(edit('B3', '7'));
  session.type(edit('D9', 'new'));
  await pass(2000);
  expect(stored('B3')).toBe('7');
  for (let step = 0; step < 3; step += 1) session.undo();
  await pass(2000);
  expect([stored('B2'), stored('B3'), stored('D9')]).toEqual(['120', '240', undefined]);
  expect(session.steps.canUndo).toBe(false);
  expect(file.writes).toBe(3);
});

it('takes back at once what was pasted at once', async () => {
  const { session, stored } = await openFile();
  session.typeAll([edit('B2', '7'), edit('C2', '8')]);
  await pass(2000);
  expect([stored('B2'), stored('C2'), stored('B3')]).toEqual(['7', '8', '14']);
  expect(session.undo()?.ref).toBe('B2');
  await pass(2000);
  expect([stored('B2'), stored('C2'), session.steps.canUndo]).toEqual(['120', undefined, false]);
});

it('keeps the format of what was typed over saves, and takes it back too', async () => {
  const { session, file } = await openFile();
  const formats = () => [
    session.formatAt(edit('D2', '')),
    readWorkbookAndProperties(file.bytes).sheets[0]?.cells.get('D2')?.numFmt,
  ];
  session.type({ ...edit('D2', '0.15'), numFmt: '0%' });
  session.type(edit('D2', '0.2'));
  expect(session.cellAt(edit('D2', ''))).toMatchObject({ value: '0.2', numFmt: '0%' });
  await pass(2000);
  expect(formats()).toEqual(['0%', '0%']);
  session.undo();
  session.undo();
  await pass(2000);
  expect(formats()).toEqual(['General', undefined]);
  session.redo();
  expect(session.cellAt(edit('D2', ''))).toMatchObject({ value: '0.15', numFmt: '0%' });
});

it('does not wait for long calculations, and sends their results after them', async () => {
  const { session, stored } = await openFile();
  calculates = 6000;
  session.type(edit('B2', '100'));
  await pass(7000);
  expect([stored('B2'), stored('B3')]).toEqual(['100', '240']);
  await pass(30_000);
  expect([stored('B3'), session.status]).toEqual(['200', 'saved']);
});

it('writes over nobody: what two people changed is joined, and both values are kept', async () => {
  const { session, stored, change } = await openFile();
  session.type(edit('B2', '100'));
  session.type(edit('C1', 'mine'));
  await change('B2', '99');
  // Their file arrives while one's own is being made.
  await pass(1500);
  void session.adoptNewerWorkbook();
  await pass(10_000);
  expect([stored('B2'), stored('C1'), stored('B3')]).toEqual(['99', 'mine', '198']);
  const [conflict] = session.conflicts;
  expect(conflict).toMatchObject({ ref: 'B2', mine: '100', theirs: { value: '99' } });

  if (conflict) session.settle(conflict, true);
  await pass(5000);
  expect([stored('B2'), session.conflicts]).toEqual(['100', []]);

  // What the others write over it is not one's own to take back.
  await change('B2', '5');
  await session.adoptNewerWorkbook();
  session.undo();
  await pass(5000);
  expect([stored('B2'), stored('C1')]).toEqual(['5', undefined]);

  // Somebody changes the cell in which one writes.
  session.type(edit('B2', '6'), { cell: { type: 'n', value: '100', numFmt: 'General' } });
  expect(session.conflicts).toMatchObject([{ mine: '6', theirs: { value: '5' } }]);
});

it('keeps the result of another program until something changes that it depends on', async () => {
  const { session, stored } = await openFile(tripWith(999));
  session.prepare();
  session.type(edit('C1', 'beside'));
  await pass(3000);
  expect(stored('B3')).toBe('999');
  session.type(edit('B2', '1'));
  await pass(3000);
  expect(stored('B3')).toBe('2');
  session.undo();
  await pass(3000);
  expect(stored('B3')).toBe('999');
});

it('says of a formula that nobody here can calculate when its result is old', async () => {
  const { session, stored } = await openFile(tripWith(999));
  fails = true;
  session.prepare();
  session.type(edit('C1', 'beside'));
  await pass(3000);
  expect([stored('B3'), session.cellAt(edit('B3', ''))?.value]).toEqual(['999', '999']);
  session.type(edit('B2', '1'));
  await pass(3000);
  const { type, value } = session.cellAt(edit('B3', '')) ?? {};
  expect([stored('B3'), type, value]).toEqual([undefined, 'str', t('sheets.notCalculated')]);
  session.undo();
  await pass(3000);
  expect([stored('B3'), session.cellAt(edit('B3', ''))?.value]).toEqual(['999', '999']);
});

it('stores what the file can take, and keeps and names what it cannot', async () => {
  const sheets = ['Trip', 'Torn'].map((name) => ({ name, rows: [[{ value: 1 }]] }));
  const torn = new OfficePackage(newWorkbook(sheets));
  torn.drop('xl/worksheets/sheet2.xml');
  const { session, stored } = await openFile(torn.save());
  session.type(edit('A1', '2'));
  session.type({ ...edit('C3', 'lost?'), sheet: 1 });
  session.type(edit('B1', '3'));
  await pass(2000);
  expect([stored('A1'), stored('B1')]).toEqual(['2', '3']);
  expect(session.unwritten).toMatchObject([{ sheet: 1, ref: 'C3', value: 'lost?' }]);
  expect([session.status, hasUnsavedWork()]).toEqual(['refused', true]);
  session.undo();
  session.undo();
  await pass(2000);
  expect([session.status, hasUnsavedWork(), stored('B1')]).toEqual(['saved', false, undefined]);
});
