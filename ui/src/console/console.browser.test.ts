import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ConsoleGallery from './Console.gallery.svelte';
import SearchTrigger from './SearchTrigger.svelte';

const { keyboard } = userEvent;
const dialog = page.getByRole('dialog');

test('a code is found and picked by key alone, each time anew', async () => {
  await page.viewport(800, 600);
  await render(ConsoleGallery);
  const opener = page.getByRole('button', { name: 'Pick the goods' });
  await opener.click();
  await keyboard('chalk{Enter}');
  await expect.element(page.getByText(/^Picked: 9609/)).toBeVisible();
  await expect.element(dialog).not.toBeInTheDocument();
  await expect.element(opener).toHaveFocus();
  await keyboard('{Enter}');
  await expect.element(page.getByRole('combobox')).toHaveValue('');
});

test('a press beside the dialog closes it, one within does not', async () => {
  await page.viewport(800, 600);
  await render(ConsoleGallery);
  await page.getByRole('button', { name: 'About the tides' }).click();
  await dialog.getByText(/^The tables/).click();
  await expect.element(dialog).toBeVisible();
  await dialog.click({ position: { x: -20, y: 10 }, force: true });
  await expect.element(dialog).not.toBeInTheDocument();
});

test('a search trigger tells its shortcut to everybody', async () => {
  const onclick = vi.fn();
  const { container, rerender } = await render(SearchTrigger, {
    label: 'Search',
    shortcut: '⌘K',
    onclick,
  });
  const trigger = page.getByRole('button', { name: /Search/ });
  await expect.element(trigger).toHaveAttribute('aria-keyshortcuts', 'Meta+K');
  await trigger.click();
  expect(onclick).toHaveBeenCalledOnce();
  await rerender({ shortcut: undefined });
  expect(container.querySelector('kbd')).toBeNull();
});
