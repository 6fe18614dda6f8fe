/*
 * Mounts a change row in a real browser and works it as a person would, by Tab, Enter and click.
 * Both tests spread a fresh set of props, so the calls one test counts on its spies cannot come
 * from the other.
 */
import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ChangeRow from './ChangeRow.svelte';

/**
 * The leading and the doubled space in the text show whether white space survives. The colour is
 * written the way a computed style is read back, so it can be compared as it stands.
 */
const change = () => ({
  author: { name: 'Ada Byron', initials: 'AB', color: 'rgb(1, 2, 3)' },
  kind: 'insert',
  kindLabel: 'Added',
  text: ' two  spaces',
  onAccept: vi.fn(),
  acceptLabel: 'Accept',
  onReject: vi.fn(),
  rejectLabel: 'Reject',
});

test('a change is gone to, accepted and rejected by keyboard', async () => {
  const props = { ...change(), onGoto: vi.fn(), gotoLabel: 'Go to the change' };
  const { container } = await render(ChangeRow, props);
  await expect
    .element(page.getByRole('button', { name: 'Go to the change : Ada Byron, Added' }))
    .toBeVisible();
  // The order is the tab order, since one Tab moves on by one button.
  for (const called of [props.onGoto, props.onAccept, props.onReject]) {
    await userEvent.tab();
    await userEvent.keyboard('{Enter}');
    expect(called).toHaveBeenCalledOnce();
  }
  const text = container.querySelector('[data-change-text]');
  expect(text?.textContent).toBe(' two  spaces');
  expect(text && getComputedStyle(text).textDecorationColor).toBe('rgb(1, 2, 3)');
});

test('with a reason a change can only be read', async () => {
  const props = { ...change(), reason: 'You can only read this document' };
  await render(ChangeRow, props);
  for (const name of ['Accept', 'Reject']) {
    const act = page.getByRole('button', { name });
    await expect.element(act).toHaveAccessibleDescription(props.reason);
    // Forced, because a click would otherwise wait for the button to count as enabled.
    await act.click({ force: true });
  }
  expect(props.onAccept).not.toHaveBeenCalled();
  expect(props.onReject).not.toHaveBeenCalled();
});
