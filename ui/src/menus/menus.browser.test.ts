/*
 * Drives menus in a real browser by key and pointer, and checks focus, `aria-expanded` and
 * accessible descriptions rather than inner state. The tests of whole menus render a `RowMenu`
 * named Acts and share the locators; the last two render an entry and a split act alone. The steps
 * within a test build on each other, since a key acts on whatever has the focus.
 */
import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { create } from '../icons/roles.ts';
import MenuAct from './MenuAct.svelte';
import MenuItem from './MenuItem.svelte';
import type { MenuItemRecord } from './record.ts';
import RowMenu from './RowMenu.svelte';

afterEach(() => vi.restoreAllMocks());

const { keyboard } = userEvent;
/**
 * Locators search anew at each use, so they can be made before anything is rendered.
 */
const trigger = page.getByRole('button', { name: 'Acts' });
const menu = page.getByRole('menu', { name: 'Acts' });
const entry = (name: string) => menu.getByRole('menuitem', { name });
const isOpen = (open: boolean) =>
  expect.element(trigger).toHaveAttribute('aria-expanded', String(open));

const acts: MenuItemRecord[] = [
  { label: 'Rename' },
  { label: 'Duplicate' },
  { label: 'Élever' },
  { label: 'Delete', disabled: true, reason: 'Only the owner can' },
];

test('a menu is used by keyboard alone', async () => {
  await render(RowMenu, { label: 'Acts', items: acts });
  await keyboard('{Tab}{Enter}');
  await expect.element(entry('Rename')).toHaveFocus();

  // Delete is disabled and still takes the focus. The arrows wrap round at both ends, and a second
  // d goes on from Duplicate to Delete.
  const steps = [
    ['{ArrowDown}', 'Duplicate'],
    ['{End}', 'Delete'],
    ['{ArrowDown}', 'Rename'],
    ['{ArrowUp}', 'Delete'],
    ['{Home}', 'Rename'],
    ['d', 'Duplicate'],
    ['d', 'Delete'],
  ] as const;
  for (const [key, name] of steps) {
    await keyboard(key);
    await expect.element(entry(name)).toHaveFocus();
  }

  await keyboard('{Escape}');
  await isOpen(false);
  await expect.element(trigger).toHaveFocus();

  // On the closed trigger the up arrow opens the menu at its last entry.
  await keyboard('{ArrowUp}');
  await expect.element(entry('Delete')).toHaveFocus();
  // The first e leaves Delete for Élever; with el and ele the search starts at the focused entry
  // itself, so the focus stays.
  await keyboard('ele');
  await expect.element(entry('Élever')).toHaveFocus();
});

test('a disabled entry is reached, says why and does nothing', async () => {
  const onclick = vi.fn();
  const item = { disabled: true, description: 'For good', onclick };
  const items = [
    { ...item, label: 'Delete', reason: 'Only the owner can' },
    { ...item, label: 'Empty' },
  ];
  await render(RowMenu, { label: 'Acts', items });
  await trigger.click();
  await expect.element(entry('Delete')).toHaveFocus();
  await expect.element(entry('Delete')).toHaveAccessibleDescription('Only the owner can');
  // Without a `reason`, the `description` is what explains the entry.
  await expect.element(entry('Empty')).toHaveAccessibleDescription('For good');
  // Delete has the focus and an `onclick`; being disabled must hold the call back and leave the
  // menu open.
  await keyboard('{Enter}');
  expect(onclick).not.toHaveBeenCalled();
  await isOpen(true);
});

test('choosing closes the menu first, unless the entry keeps it open', async () => {
  // The inner function becomes the `onclick` and notes whether a menu is open at that moment.
  const openWhen = (seen: boolean[]) => () =>
    seen.push(document.querySelector('[role=menu]:popover-open') !== null);
  const seen: boolean[] = [];
  const items = [
    { label: 'Grid', keepsOpen: true, onclick: openWhen(seen) },
    { label: 'Rename', onclick: openWhen(seen) },
  ];
  await render(RowMenu, { label: 'Acts', items });
  await trigger.click();
  await entry('Grid').click();
  await entry('Rename').click();
  // Grid is chosen while the menu stays open; for Rename the menu is closed before the handler
  // runs.
  expect(seen).toEqual([true, false]);
  await expect.element(trigger).toHaveFocus();
});

test('an entry can take away the row that its menu belongs to', async () => {
  // `unmount` is only defined by the next statement; the arrow function reads it on the click,
  // when it is there.
  const items = [{ label: 'Delete', onclick: () => void unmount() }];
  const { unmount } = await render(RowMenu, { label: 'Acts', items });
  await trigger.click();
  await entry('Delete').click();
  await expect.element(trigger).not.toBeInTheDocument();
  // One more turn of the event loop, so that work left over from closing, if it fails without the
  // row, still fails during this test.
  await new Promise((done) => setTimeout(done));
});

test('the entries under an entry take its place, and Escape leads back', async () => {
  const onclick = vi.fn();
  const items = [
    acts[0] ?? { label: '' },
    { label: 'Move to', items: [{ label: 'Notes', onclick }] },
  ];
  await render(RowMenu, { label: 'Acts', items });
  await keyboard('{Tab}{ArrowDown}');
  await expect.element(entry('Rename')).toHaveFocus();
  await keyboard('{ArrowDown}{ArrowRight}');
  await expect.element(entry('Notes')).toBeVisible();
  await expect.element(entry('Rename')).not.toBeInTheDocument();

  // Escape goes back one level only; the menu itself stays open.
  await keyboard('{Escape}');
  await expect.element(entry('Move to')).toHaveFocus();
  await isOpen(true);
  await keyboard('{Enter}');
  // This is now the first of the inner entries, the one that leads back; the next one down is
  // Notes.
  await expect.element(entry('Move to')).toHaveFocus();
  await keyboard('{ArrowDown}{Enter}');
  expect(onclick).toHaveBeenCalledOnce();
  await isOpen(false);
});

test('the menu closes when its trigger is pressed again, and when the focus goes on', async () => {
  await render(RowMenu, { label: 'Acts', items: acts });
  // Gives Tab a place to go to after the trigger.
  const after = document.createElement('button');
  document.body.append(after);

  await trigger.click();
  await expect.element(entry('Rename')).toHaveFocus();
  // One press has to do it: a menu that closed as the button went down and opened again on the
  // click would fail here.
  await trigger.click();
  await isOpen(false);

  await trigger.click();
  await expect.element(entry('Rename')).toHaveFocus();
  await keyboard('{Tab}');
  await isOpen(false);
  await expect.element(after).toHaveFocus();
  // Added by hand, so the cleanup of the rendered component would leave it behind.
  after.remove();
});

test('rules stand between sections, none before the first', async () => {
  const items = [
    { label: 'Name', heading: 'Sort by' },
    { label: 'Size' },
    { label: 'Grid', heading: 'Show' },
    { label: 'Delete', separator: true },
  ];
  await render(RowMenu, { label: 'Acts', items });
  await trigger.click();
  await expect.element(menu.getByText('Sort by')).toBeVisible();
  // One rule comes from the heading Show and one from `separator`; Sort by stands first and gets
  // none.
  expect(menu.getByRole('separator').all()).toHaveLength(2);
});

const label = createRawSnippet(() => ({ render: () => '<span>Grid</span>' }));

// `checked` left out and `checked: false` differ: only the second makes the entry a choice with
// `aria-checked`.
test.each([
  [{}, 'menuitem', null],
  [{ checked: false }, 'menuitemradio', 'false'],
  [{ checked: true, multiple: true }, 'menuitemcheckbox', 'true'],
])('an entry with %o is a %s', async (props, role, checked) => {
  const { container } = await render(MenuItem, { ...props, children: label });
  const item = container.querySelector('button');
  expect(item?.getAttribute('role')).toBe(role);
  expect(item?.getAttribute('aria-checked')).toBe(checked);
});

test.each([{ compact: false }, { compact: true }])(
  'a split act that is not available leads nowhere and says why ($compact)',
  async ({ compact }) => {
    const reason = 'You are offline';
    const act = {
      label: 'Publish',
      icon: create,
      href: '/publish',
      disabled: true,
      reason,
      compact,
    };
    const { container } = await render(MenuAct, { ...act, menuLabel: 'More', children: label });
    // `href` is set, yet no link may be rendered while the act is disabled.
    expect(container.querySelector('a')).toBeNull();
    await keyboard('{Tab}');
    // The act stays reachable by Tab so that its reason can be read out, while the button More
    // beside it is truly disabled.
    await expect.element(page.getByRole('button', { name: 'Publish' })).toHaveFocus();
    await expect
      .element(page.getByRole('button', { name: 'Publish' }))
      .toHaveAccessibleDescription(reason);
    await expect.element(page.getByRole('button', { name: 'More' })).toBeDisabled();
  },
);
