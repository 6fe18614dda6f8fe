/*
 * Checks in a real browser that buttons stay reachable by keyboard when they cannot act, and that
 * they then do nothing. The tests move the focus with Tab and press Enter as a user would, and
 * look at the effects: forms sent, focus, accessible description and address. The closing act is
 * tested for its callback and for staying on the page.
 */
import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Button from './Button.svelte';
import CloseAct from './CloseAct.svelte';

/**
 * A raw snippet must render a single element, hence the span around the word.
 */
const children = createRawSnippet(() => ({ render: () => '<span>Publish</span>' }));

// A reason alone blocks the button, as the third case shows; an explicit `disabled: false`
// outweighs it in the fourth.
test.each([
  { state: { busy: true }, sent: 0 },
  { state: { disabled: true, reason: 'Give it a title first' }, sent: 0 },
  { state: { reason: 'Give it a title first' }, sent: 0 },
  { state: { disabled: false, reason: 'Give it a title first' }, sent: 1 },
])('a submit button with $state sends its form $sent times', async ({ state, sent }) => {
  // The form lies outside the rendered button and is tied to it only by the id 'page', so it has
  // to be in the document before Enter is pressed.
  const form = document.createElement('form');
  form.id = 'page';
  // Cancelling the event keeps the browser from leaving the test page when the form is really
  // sent.
  const submitted = vi.fn((event: Event) => event.preventDefault());
  form.addEventListener('submit', submitted);
  document.body.append(form);

  await render(Button, { type: 'submit', form: 'page', children, ...state });
  await userEvent.tab();
  // This holds for the blocked cases too. It also proves that Enter reaches the button, without
  // which a count of 0 would mean nothing.
  await expect.element(page.getByRole('button', { name: 'Publish' })).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  expect(submitted).toHaveBeenCalledTimes(sent);
  // The form was added by hand, so it is removed by hand; otherwise the next case would find two
  // forms with the same id.
  form.remove();
});

test('the reason is the description of the act', async () => {
  // Both texts are given to show that the reason takes the place of the tip in the description.
  await render(Button, { reason: 'Give it a title first', tip: 'Shows it to all', children });
  await expect
    .element(page.getByRole('button'))
    .toHaveAccessibleDescription('Give it a title first');
});

test('an act that becomes unavailable keeps the focus', async () => {
  const { rerender } = await render(Button, { children });
  await userEvent.tab();
  await rerender({ reason: 'It is published' });
  await expect.element(page.getByRole('button')).toHaveFocus();
});

test('a link that is not available leads nowhere but can be read', async () => {
  await render(Button, { href: '/threads', reason: 'You are offline', children });
  const link = page.getByRole('link', { name: 'Publish' });
  // An anchor without `href` is not in the tab order by itself, so the focus check below is needed
  // separately.
  await expect.element(link).not.toHaveAttribute('href');
  await userEvent.tab();
  await expect.element(link).toHaveFocus();
});

test.each([undefined, '/threads'])(
  'closing with the address %s calls back once and stays',
  async (href) => {
    const onclose = vi.fn();
    // With '/threads' as `href` an ordinary link would change the address; comparing it before and
    // after shows that the callback takes over.
    const before = location.href;
    await render(CloseAct, { label: 'Close', href, onclose });
    await userEvent.tab();
    await userEvent.keyboard('{Enter}');
    expect(onclose).toHaveBeenCalledOnce();
    expect(location.href).toBe(before);
  },
);
