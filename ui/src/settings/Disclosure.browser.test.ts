import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Disclosure from './Disclosure.svelte';

const children = createRawSnippet(() => ({ render: () => '<p>Three pages</p>' }));

test('the person folds it freely until the page has its say again', async () => {
  const content = page.getByText('Three pages');
  const { rerender } = await render(Disclosure, { summary: 'Work', open: true, children });
  await page.getByText('Work').click();
  await expect.element(content).not.toBeVisible();
  await rerender({ hollow: true });
  await expect.element(content).not.toBeVisible();
  await rerender({ open: false });
  await rerender({ open: true });
  await expect.element(content).toBeVisible();
});

test('with an address it says what it controls, and draws only what is open', async () => {
  const { rerender } = await render(Disclosure, { summary: 'Work', href: '?work=1', children });
  const link = page.getByRole('link', { name: 'Work' });
  await expect.element(link).toHaveAttribute('aria-expanded', 'false');
  await expect.element(page.getByText('Three pages')).not.toBeInTheDocument();
  await rerender({ open: true });
  const controlled = link.element().getAttribute('aria-controls') ?? '';
  expect(document.getElementById(controlled)?.textContent).toBe('Three pages');
});
