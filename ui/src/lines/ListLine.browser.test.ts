import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ListLine from './ListLine.svelte';

const detail = createRawSnippet(() => ({ render: () => '<p>The reason</p>' }));

test('a line whose fold lives in the address shows its detail only while that says so', async () => {
  const inputs = { name: 'Fetch', detail, href: '/file', foldHref: '' };
  const { rerender } = await render(ListLine, inputs);
  const line = page.getByRole('link', { name: 'Fetch' });
  await expect.element(line).toHaveAttribute('aria-expanded', 'false');
  await expect.element(page.getByText('The reason')).not.toBeInTheDocument();
  await rerender({ open: true });
  const region = page.getByText('The reason').element().parentElement;
  await expect.element(line).toHaveAttribute('aria-controls', region?.id);
});

test('with a detail a line folds by itself and leads nowhere', async () => {
  await render(ListLine, { name: 'Fetch', detail, href: '/file' });
  await expect.element(page.getByRole('link')).not.toBeInTheDocument();
  await page.getByText('Fetch').click();
  await expect.element(page.getByText('The reason')).toBeVisible();
});
