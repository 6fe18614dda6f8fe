import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import NavFold from './NavFold.svelte';
import NavLink from './NavLink.svelte';

const words = (html: string) => createRawSnippet(() => ({ render: () => html }));

test('the acts of a row show when the keyboard reaches it', async () => {
  await render(NavLink, {
    href: '#',
    label: 'Plans',
    count: 3,
    countLabel: '3 new',
    actions: words('<button type="button">Rename</button>'),
  });
  const opacity = () =>
    getComputedStyle(page.getByText('Rename').element().parentElement ?? document.body).opacity;
  expect(opacity()).toBe('0');
  await userEvent.tab();
  await expect.element(page.getByRole('link', { name: 'Plans 3 new' })).toHaveFocus();
  await vi.waitFor(() => expect(opacity()).toBe('1'));
  await userEvent.tab();
  await expect.element(page.getByRole('button', { name: 'Rename' })).toHaveFocus();
});

test('a fold that the person closed stays closed until the page opens it anew', async () => {
  const rows = page.getByText('A row');
  const { rerender } = await render(NavFold, { label: 'Sites', children: words('<li>A row</li>') });
  await page.getByText('Sites').click();
  await expect.element(rows).not.toBeVisible();
  await rerender({ label: 'All sites' });
  await expect.element(rows).not.toBeVisible();
  await rerender({ open: false });
  await rerender({ open: true });
  await expect.element(rows).toBeVisible();
});
