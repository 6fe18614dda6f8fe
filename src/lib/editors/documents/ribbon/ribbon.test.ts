import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import { beforeAll, expect, it } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { actPlace, gateActs } from './actPlace.ts';
import { buildRibbonGroups } from './ribbonGroups.ts';
import { documentStageT } from '../stageTexts.ts';
import { checkTableSize } from './tableSize.ts';

beforeAll(() => speak('en'));

const CARET: CaretState = {
  page: 0,
  pageCount: 1,
  block: 0,
  lo: 0,
  hi: 0,
  span: null,
  end: { block: 0, byte: 0 },
  bold: true,
  italic: false,
  underline: false,
  strike: false,
  superscript: false,
  subscript: false,
  align: 'left',
  style: 'Heading1',
  list: '',
  fontFamily: 'Calibri',
  fontSize: 0,
  color: '',
  highlight: 'yellow',
  href: '',
  canUndo: true,
  canRedo: false,
  note: null,
  readOnly: false,
  place: 'body',
  refused: null,
  cell: null,
  field: null,
};

function ribbon(state: Partial<CaretState> | null) {
  const groups = buildRibbonGroups(state && { ...CARET, ...state }, false, documentStageT('en'));
  const menus = groups.flatMap((group) => group.menus ?? []);
  const acts = groups.flatMap((group) => group.acts);
  const usable = [...menus, ...acts].filter(({ disabled }) => !disabled).map(({ id }) => id);
  return { groups, menus: new Map(menus.map((menu) => [menu.id, menu])), acts, usable };
}

it('follows the caret', () => {
  const { menus, acts, groups } = ribbon({});
  expect(acts.filter(({ pressed }) => pressed).map(({ id }) => id)).toEqual(['bold', 'alignStart']);
  expect(menus.get('style')?.value).toBe('Heading 1');
  expect(menus.get('highlight')?.choices.find(({ checked }) => checked)?.id).toBe('yellow');
  expect(groups.find(({ id }) => id === 'text')?.size?.value).toBe('');
  expect(ribbon({ style: 'My own' }).menus.get('style')?.value).toBe('My own');
});

it('offers what can be done there', () => {
  expect(ribbon(null).usable).toEqual([]);
  expect(ribbon(null).menus.get('tableCells')?.reason).toBeUndefined();
  expect(ribbon({ readOnly: true }).usable).toEqual(['undo', 'track']);
  const { menus, usable } = ribbon({ cell: { row: 0, col: 0, rows: 1, cols: 2 } });
  const off = menus.get('tableCells')?.choices.filter(({ disabled }) => disabled);
  expect(off).toMatchObject([{ id: 'rowDelete', reason: 'This is the last row' }]);
  expect(usable).not.toContain('table');
});

it('leaves little for headers and footers, and says why', () => {
  for (const selected of [false, true]) {
    const at = actPlace('margin', selected, 'Not here');
    const groups = ribbon({ canRedo: true }).groups.map((group) => gateActs(group, at));
    const all = groups.flatMap(({ acts, menus = [] }) => [...acts, ...menus]);
    const usable = all.filter(({ disabled }) => !disabled).map(({ id }) => id);
    expect(usable).toEqual(['undo', 'redo', 'track']);
    expect(all.find(({ id }) => id === 'bold')?.reason).toBe('Not here');
    expect(all.find(({ id }) => id === 'tableCells')?.reason).toBe('Put the cursor in a table');
  }
});

it('makes tables that can be shown', () => {
  expect(checkTableSize({ rows: 3, columns: 3 })).toBeNull();
  expect(checkTableSize({ rows: 2000, columns: 3 })).toEqual({ rows: { max: 1666, cols: 3 } });
  expect(checkTableSize({ rows: 0, columns: 64 })).toEqual({
    rows: { max: 79, cols: 63 },
    columns: { max: 63 },
  });
  expect(checkTableSize({ rows: Number('x'), columns: 1.5 })).toMatchObject({ columns: {} });
});
