import '@dovrane/ui/styles.css';
import axe from 'axe-core';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import type { ActScope } from '../selection.ts';
import type { LibraryRow } from '../libraryRow.ts';
import SampleLibraryList from './SampleLibraryList.svelte';
import { sampleRows } from './sampleRows.ts';

const { keyboard } = userEvent;
const kit = {
  page: { url: new URL('https://dovrane.example/library/mine') },
  navigating: null,
  goto: async () => {},
  preloadData: async () => {},
};
const context = new Map([['@dovrane/ui:kit', kit]]);

const onchoose = vi.fn();
const onact = vi.fn();
const onrename = vi.fn();
const onopen = vi.fn();

/** Links are not followed here: they would take the test away. */
const stay = (event: Event) => {
  if (event.target instanceof Element && event.target.closest('a')) event.preventDefault();
};

beforeAll(() => speak('en'));
beforeEach(async () => {
  vi.clearAllMocks();
  await page.viewport(1200, 900);
  document.addEventListener('click', stay);
  return () => document.removeEventListener('click', stay);
});

const draw = (props = {}) =>
  render(SampleLibraryList, {
    props: { onchoose, onact, onrename, onopen, ...props },
    context,
  });
/** By how the name begins, as it also says what the row is marked with. */
const link = (name: string) => page.getByRole('link', { name: new RegExp(`^${name}`) });
const box = (name: string) => page.getByRole('checkbox', { name: new RegExp(`^Choose ${name}`) });

/** What the latest choice holds, and how it came about. */
const chosen = () => {
  const [keys, mode] = onchoose.mock.lastCall ?? [[], ''];
  return `${mode} ${[...keys].toSorted().join(' ')}`;
};

test('a file opens by a click; while something is chosen, a click chooses it alone', async () => {
  await draw();
  await link('Tide tables.xlsx').click();
  expect(onopen).toHaveBeenCalledOnce();
  expect(onchoose).not.toHaveBeenCalled();

  await keyboard('{Control>}');
  await link('Fractions.dvf').click();
  await link('Lessons').click();
  await keyboard('{/Control}');
  expect(chosen()).toBe('adjust a5 folder:f0');
  await keyboard('{Shift>}');
  await link('Harbour.jpg').click();
  await keyboard('{/Shift}');
  expect(chosen()).toBe('replace a0 a1 a2 a3 folder:f0 folder:f1');
  await expect.element(box('Tide tables.xlsx')).toBeChecked();

  await link('Tide tables.xlsx').click();
  expect(chosen()).toBe('replace a0');
  expect(onopen).toHaveBeenCalledOnce();
  await link('Tide tables.xlsx').dblClick();
  expect(onopen).toHaveBeenCalledTimes(2);
});

test('by keyboard alone: a range, a new name, a deletion', async () => {
  await draw();
  link('Tide tables.xlsx').element().focus();
  await keyboard('{ArrowDown}{Shift>}{ArrowDown}{ArrowDown}{ArrowUp}{/Shift}');
  expect(chosen()).toBe('replace a1 a2');
  await keyboard('{Escape}{F2}');
  const field = page.getByRole('textbox', { name: /^New name of A very long report/ });
  await expect.element(field).toHaveFocus();
  // The extension is not part of what is typed over.
  await keyboard('Short{Enter}');
  await expect.element(link('Short.pdf')).toHaveFocus();

  await keyboard(' ');
  expect(chosen()).toBe('adjust a2');
  await keyboard('{ArrowDown} {Delete}');
  expect(onact).toHaveBeenLastCalledWith('delete', ['a2', 'a3'], 'rows');
  // The row that takes the place of the deleted one.
  await expect.element(link('דוח שנתי של הנמל.pdf')).toHaveFocus();
  await keyboard('{Control>}a{/Control}');
  expect(chosen()).toBe('adjust a0 a1 a4 a5 folder:f0 folder:f1');
});

test('keys follow what is seen, folders first, however the rows are sorted', async () => {
  await draw({ rows: sampleRows(8).toReversed() });
  link('Lessons').element().focus();
  await keyboard('{Shift>}{ArrowDown}{/Shift}');
  expect(chosen()).toBe('replace a5 folder:f0');
});

test('of a whole list, a key acts on the row of the focus alone', async () => {
  await draw({ chosenCount: 1240 });
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await expect.element(page.getByText('1,240 chosen')).toBeVisible();
  link('Harbour.jpg').element().focus();
  await keyboard('{Delete}');
  expect(onact).toHaveBeenLastCalledWith('delete', ['a3'], 'rows');
});

test.each([
  ['{Control>}a{/Control}  {Tab}', null],
  ['{Enter}', null],
  ['New{Escape}', null],
  ['New{Tab}', 'New.jpg'],
])('typing %s names a file %s', async (keys, name) => {
  await draw({ view: 'grid' });
  link('Harbour.jpg').element().focus();
  await keyboard(`{F2}${keys}`);
  expect(onrename).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ key: 'a3' }), name);
});

test('a list that is read anew leaves the name alone that somebody writes', async () => {
  const { rerender } = await draw({ view: 'grid' });
  link('Harbour.jpg').element().focus();
  await keyboard('{F2}New');
  await rerender({ rows: sampleRows(9) });
  await keyboard(' name{Tab}');
  expect(onrename).toHaveBeenCalledExactlyOnceWith(expect.anything(), 'New name.jpg');
});

test('what is dragged into a folder takes the other chosen rows along', async () => {
  const moved: unknown[] = [];
  const onmove = (rows: readonly LibraryRow[], scope: ActScope, folderId: string | null) =>
    moved.push([rows.map(({ key }) => key).join(' '), scope, folderId]);
  const crumbs = [
    { label: 'My files', href: '/library/mine', folderId: null },
    { label: 'Quotes' },
  ];
  await draw({ onmove, crumbs });
  await box('Harbour.jpg').click();
  await box('Fractions.dvf').click();
  await link('Fractions.dvf').dropTo(link('Lessons'));
  await link('Tide tables.xlsx').dropTo(link('My files'));
  await link('Lessons').dropTo(link('Lessons'));
  expect(moved).toEqual([
    ['a3 a5', 'choice', 'f0'],
    ['a0', 'rows', null],
  ]);
});

test.each(['list', 'grid'] as const)('a finger that holds a row chooses it (%s)', async (view) => {
  await draw({ view });
  const press = { bubbles: true, pointerType: 'touch' };
  const hold = link('Harbour.jpg').element();
  hold.dispatchEvent(new PointerEvent('pointerdown', press));
  await expect.poll(chosen).toContain('a3');
  hold.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, cancelable: true }));
  // From then on a tap adds one.
  const next = link('Fractions.dvf').element();
  next.dispatchEvent(new PointerEvent('pointerdown', press));
  next.dispatchEvent(new PointerEvent('pointerup', press));
  next.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, cancelable: true }));
  expect(chosen()).toBe('adjust a3 a5');
});

test.each(['list', 'dense', 'grid'] as const)('%s is accessible on every screen', async (view) => {
  const { container } = await draw({ view, count: 12 });
  link('Tide tables.xlsx').element().focus();
  await keyboard(' ');
  for (const width of [360, 1440]) {
    await page.viewport(width, 900);
    // The bar has another colour while it comes.
    const moving = container.getAnimations({ subtree: true });
    await Promise.allSettled(moving.map(({ finished }) => finished));
    const { violations } = await axe.run(container);
    expect(violations.map(({ id, nodes }) => [id, nodes[0]?.html])).toEqual([]);
    expect(document.documentElement.scrollWidth).toBe(width);
  }
});
