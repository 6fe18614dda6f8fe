import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ListPage from './ListPage.svelte';
import ObjectHeader from './ObjectHeader.svelte';
import ObjectTile from './ObjectTile.svelte';

const words = (text: string) => createRawSnippet(() => ({ render: () => `<span>${text}</span>` }));

test('a heading names the page, but not from within a dialog', async () => {
  document.title = 'Before';
  const dialog = await render(ObjectHeader, { title: 'A site', overlay: true });
  expect(document.title).toBe('Before');
  expect(dialog.container.querySelector('[data-acts]')).toBeNull();
  await render(ObjectHeader, { title: 'Atelier Noor' });
  await vi.waitFor(() => expect(document.title).toBe('Atelier Noor · Dovrane'));
});

test('a tile is a link all over, but for its box and its acts', async () => {
  const chosen = vi.fn();
  const followed = vi.fn((event: Event) => event.preventDefault());
  const { container } = await render(ObjectTile, {
    href: '/drive/1',
    title: words('Plans'),
    lead: words('□'),
    line: '12 files',
    selectId: 0,
    selectLabel: 'Choose',
    onselect: chosen,
  });
  page.getByRole('link').element().addEventListener('click', followed);
  const tile = container.querySelector('[role="listitem"]')?.getBoundingClientRect();
  const press = (x: number) =>
    document
      .elementFromPoint(x, (tile?.top ?? 0) + (tile?.height ?? 0) / 2)
      ?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));

  press((tile?.right ?? 0) - 4);
  expect(followed).toHaveBeenCalledOnce();
  await page.getByRole('checkbox', { name: 'Choose' }).click();
  expect(chosen).toHaveBeenCalledOnce();
  expect(followed).toHaveBeenCalledOnce();
});

test('a pane that closes gives the focus back to the row it was opened from', async () => {
  const button = (name: string) =>
    createRawSnippet(() => ({ render: () => `<button>${name}</button>` }));
  const inputs = { children: button('Row'), pane: button('Close'), paneOpen: true };
  const { rerender } = await render(ListPage, inputs);
  await page.getByRole('button', { name: 'Row' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  await rerender({ paneOpen: false });
  await expect.element(page.getByRole('button', { name: 'Row' })).toHaveFocus();
});
