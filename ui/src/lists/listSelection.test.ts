import { expect, test, vi } from 'vitest';
import { ranged } from './chosenIds.ts';
import { objectRowColumns, listColumns, tracksOf } from './columns.ts';
import { listSelection } from './listSelection.ts';

const ORDER = ['a', 'b', 'c', 'd'];

test.each([
  ['a', 'c', ['a'], ['a', 'b', 'c']],
  ['d', 'b', ['b', 'd', 'x'], ['x']],
  ['b', 'b', ['b'], []],
  [undefined, 'c', ['a'], ['a', 'c']],
  ['gone', 'c', ['c'], []],
])('a range from %s to %s turns %j into %j', (anchor, target, chosen, result) => {
  expect([...ranged(new Set(chosen), ORDER, anchor, target)].toSorted()).toEqual(result);
});

/** A list whose owner keeps what is chosen, as pages do. */
function list(chosen: string[], order = ORDER) {
  let selected: ReadonlySet<string> = new Set(chosen);
  let selecting = false;
  let anchor: string | undefined;
  const onselect = vi.fn();
  const controller = listSelection({
    ids: () => order,
    selected: () => selected,
    set(next) {
      selected = next;
      onselect([...next].toSorted().join(''));
    },
    selecting: () => selecting,
    setSelecting: (next) => (selecting = next),
    anchor: () => anchor,
    setAnchor: (id) => (anchor = id),
    active: () => selecting || selected.size > 0,
    labels: () => ({ row: '', all: '' }),
    name: () => undefined,
    verbId: '',
  });
  return { ...controller, onselect, isSelecting: () => selecting };
}

test('choosing all keeps what is chosen elsewhere', () => {
  const { selection, onselect } = list(['a', 'x']);
  expect(selection.state).toBe('some');
  selection.all();
  expect(selection.state).toBe('all');
  selection.all();
  expect(onselect.mock.calls).toEqual([['abcdx'], ['x']]);
  expect(selection.state).toBe('none');
});

test('a held row is never given up, and begins a range', () => {
  const { selection, onselect, leave, isSelecting } = list(['b']);
  selection.hold('b');
  expect(onselect).not.toHaveBeenCalled();
  selection.toggle('d', true);
  expect(onselect).toHaveBeenLastCalledWith('bcd');
  leave();
  expect(onselect).toHaveBeenLastCalledWith('');
  expect(isSelecting()).toBe(false);
  leave();
  expect(onselect).toHaveBeenCalledTimes(2);
  selection.toggle('d', true);
  expect(onselect).toHaveBeenLastCalledWith('d');
});

test('a card has its own empty columns, and brackets hold a column together', () => {
  const columns = objectRowColumns(2, 'auto');
  expect(tracksOf(columns)).toEqual([
    '1.375rem',
    'minmax(18rem, 1fr)',
    'fit-content(16rem)',
    'fit-content(16rem)',
    'auto',
  ]);
  const all = { reading: 'enter', selectable: true, marks: true, columns: '1fr' } as const;
  expect(listColumns(all)).toBe('1.75rem 0px 0.625rem 1fr 0px');
  expect(listColumns({ reading: 'compare', selectable: false, marks: true })).toBe('0.625rem');
});
