import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import LeavingLink from './LeavingLink.svelte';
import { sampleLeave as leave } from './sampleLeave.ts';

const children = createRawSnippet(() => ({ render: () => '<span>The tides</span>' }));
const outside = 'https://harbour.example/tides';

test.each([
  { of: 'a plain click', held: true },
  { of: 'a click for a new tab', click: { ctrlKey: true }, held: false },
  { of: 'a click without words to ask with', inputs: { leave: undefined }, held: false },
  { of: 'a page of the product', inputs: { href: '#tides' }, held: false },
  { of: 'the same, with its host', inputs: { href: `${location.origin}/#tides` }, held: false },
])('$of is held: $held', async ({ click, inputs, held }) => {
  const { container } = await render(LeavingLink, { href: outside, leave, children, ...inputs });
  let prevented: boolean | undefined;
  const follow = (event: Event) => {
    prevented = event.defaultPrevented;
    event.preventDefault();
  };
  addEventListener('click', follow, { once: true });
  const event = new MouseEvent('click', { bubbles: true, cancelable: true, ...click });
  container.querySelector('a')?.dispatchEvent(event);
  expect(prevented).toBe(held);
});

test('the question names the place; staying gives the focus back, going leads there', async () => {
  await render(LeavingLink, { href: outside, leave, children });
  const link = page.getByRole('link', { name: 'The tides' });
  const dialog = page.getByRole('dialog', { name: leave.title });
  await link.click();
  await expect.element(dialog.getByText(outside, { exact: true })).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(dialog).not.toBeInTheDocument();
  await expect.element(link).toHaveFocus();

  await link.click();
  const followed = vi.fn((event: Event) => event.preventDefault());
  addEventListener('click', followed, { once: true });
  const go = dialog.getByRole('link', { name: leave.go });
  await expect.element(go).toHaveAttribute('href', outside);
  await go.click();
  expect(followed).toHaveBeenCalledOnce();
  await expect.element(dialog).not.toBeInTheDocument();
});
