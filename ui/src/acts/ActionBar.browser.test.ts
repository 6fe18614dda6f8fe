import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Act } from './act.ts';
import ActionBar from './ActionBar.svelte';
import { comment, copy, share } from '../icons/roles.ts';
import { sampleActs } from './sampleActs.ts';

const menuLabel = 'More acts';
const identity = createRawSnippet(() => ({ render: () => '<b>The week in fractions</b>' }));
const menu = page.getByRole('button', { name: menuLabel });

let place: HTMLElement;

async function draw(width: number, props: object = {}) {
  const drawn = await render(ActionBar, { actions: sampleActs, menuLabel, ...props });
  place = drawn.container;
  place.style.width = `${width}px`;
  return drawn;
}

const settled = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
const row = () => {
  const element = place.querySelector('[data-row]');
  if (!element) throw new Error('no row');
  return element;
};

test('every act fits at every width, and is as wide as was measured', async () => {
  await page.viewport(1300, 600);
  await draw(1200);
  await document.fonts.ready;
  await settled();
  await expect.element(menu).not.toBeInTheDocument();

  const copies = [...place.querySelectorAll('[data-measure] > [data-act]')];
  for (const [index, control] of [...row().children].entries()) {
    const measured = copies[index]?.getBoundingClientRect().width ?? 0;
    const { width } = control.getBoundingClientRect();
    expect(measured - width, sampleActs[index]?.label).toBeGreaterThanOrEqual(-0.5);
    expect(measured - width, sampleActs[index]?.label).toBeLessThan(6);
  }

  let shown = row().children.length;
  for (let width = 1190; width >= 120; width -= 35) {
    place.style.width = `${width}px`;
    await settled();
    const last = row().lastElementChild?.getBoundingClientRect();
    expect(last?.right, `${width}`).toBeLessThanOrEqual(place.getBoundingClientRect().right);
    expect(row().children.length).toBeLessThanOrEqual(shown + 1);
    shown = row().children.length;
  }
  await expect.element(page.getByRole('button', { name: 'Share' })).toBeVisible();
  expect(shown).toBe(2);
});

test('what is folded is in the menu, in order and with its own entries', async () => {
  await page.viewport(1300, 600);
  const onclick = vi.fn();
  const actions: Act[] = [
    { label: 'Copy', onclick, items: [{ label: 'Copy the link' }] },
    { label: 'Export', items: [{ label: 'PDF' }] },
    { label: 'Follow', checked: true },
    { label: 'Delete', disabled: true, reason: 'Only the owner can' },
  ];
  await draw(80, { actions });
  await menu.click();
  await expect.element(page.getByRole('menu', { name: menuLabel })).toBeVisible();
  const drawn = [...page.getByRole('menu', { name: menuLabel }).element().querySelectorAll('*')]
    .filter((part) => part.matches('[role^=menuitem], [role=separator]'))
    .map((part) => part.textContent.replaceAll(/\s+/g, ' ').trim() || '—');
  expect(drawn).toEqual([
    'Copy',
    'Copy the link',
    '—',
    'PDF',
    '—',
    'Follow',
    'Delete Only the owner can',
  ]);
  await expect.element(page.getByRole('menuitemcheckbox', { name: 'Follow' })).toBeChecked();

  await page.getByRole('menuitem', { name: 'Copy', exact: true }).click();
  expect(onclick).toHaveBeenCalledOnce();
  await expect.element(page.getByRole('menu', { name: menuLabel })).not.toBeInTheDocument();
});

test('acts that change are measured anew', async () => {
  await page.viewport(1300, 600);
  const actions = (word: string) => ['a', 'b', 'c'].map((name) => ({ label: `${word} ${name}` }));
  const { rerender } = await draw(320, { actions: actions('Do') });
  await settled();
  expect(row().children).toHaveLength(3);
  await rerender({ actions: actions('Do something long with') });
  await settled();
  expect(row().children).toHaveLength(2);
  await expect.element(menu).toBeVisible();
});

test('a name keeps its room, and closing with an address stays on the page', async () => {
  await page.viewport(1300, 600);
  const onclose = vi.fn();
  const before = location.href;
  const closing = { closeLabel: 'Close', closeHref: '/library', onclose };
  await draw(600, { identity, identityFloor: 180, ...closing });
  await settled();
  const name = page.getByText('The week in fractions').element().parentElement;
  expect(name?.offsetWidth).toBeGreaterThanOrEqual(180);

  await page.getByRole('link', { name: 'Close' }).click();
  expect(onclose).toHaveBeenCalledOnce();
  expect(location.href).toBe(before);

  await userEvent.tab({ shift: true });
  await expect.element(menu).toHaveFocus();
});

test('a bar that folds at once keeps what is pinned, and its shrunken main act lends its menu', async () => {
  await page.viewport(1300, 600);
  const actions: Act[] = [
    { label: 'Undo', icon: copy, compact: true, shortcut: 'Ctrl+Z', rule: true },
    { label: 'Redo', icon: copy, compact: true, disabled: true, reason: 'Nothing to redo' },
    { label: 'Comment', icon: comment, compact: true, pinned: true },
    {
      label: 'Share with others',
      icon: share,
      primary: true,
      onclick: () => {},
      menuLabel: 'Export',
      items: [{ label: 'PDF' }],
    },
    { label: 'Versions', inMenu: true, separator: true },
  ];
  const shownIn = async (width: number) => {
    place.style.width = `${width}px`;
    await settled();
    return [...row().querySelectorAll('button')].map(
      (button) => button.getAttribute('aria-label') ?? button.textContent.trim(),
    );
  };
  await draw(700, { actions, foldsTogether: true });
  const all = ['Undo', 'Redo', 'Comment', 'Share with others', 'Export', menuLabel];
  expect(await shownIn(700)).toEqual(all);
  await expect
    .element(page.getByRole('button', { name: 'Redo' }))
    .toHaveAccessibleDescription('Nothing to redo');
  expect(await shownIn(380)).toEqual(all.slice(2));
  expect(await shownIn(200)).toEqual(['Comment', 'Share with others', menuLabel]);

  await menu.click();
  const entries = page.getByRole('menu', { name: menuLabel }).element();
  const labels = [...entries.querySelectorAll('[role=menuitem] > span:first-of-type')];
  expect(labels.map((label) => label.textContent.trim()).filter(Boolean)).toEqual([
    'PDF',
    'Undo',
    'Redo',
    'Versions',
  ]);
});
