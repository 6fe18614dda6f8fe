import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { speak } from '#lib/shell/testTexts.ts';
import InvitationPage from '../InvitationPage.svelte';
import { loadInvitation } from '../loadInvitation.ts';

const invoke = vi.fn();

beforeAll(() => speak('en'));
afterEach(() => {
  invoke.mockReset();
  delete window.dovrane;
});

/** The page of a letter's link, as its load brings it. */
async function open(query: string, answer: object, refusal?: 'reopen') {
  invoke.mockResolvedValue(answer);
  const bridge = { invoke, on: () => () => {}, platform: 'web' };
  window.dovrane = bridge as unknown as Bridge;
  const url = new URL(`https://dovrane.example/invite${query}`);
  const data = await loadInvitation({ url, fetch, data: null });
  return render(InvitationPage, { data, form: refusal ? { refusal } : null });
}

const refused = (kind: string, reason?: string) => ({
  ok: false,
  error: { kind, message: '', details: { reason } },
});

test.each([
  [refused('not_found'), /doesn’t exist/],
  [refused('gone'), /has expired/],
  [refused('forbidden', 'email_mismatch'), /for somebody else/],
  [refused('forbidden', 'email_unverified'), /confirmed first/],
  [refused('forbidden', 'another'), /couldn’t be opened/],
  [refused('network'), /couldn’t be opened/],
])('an invitation that is refused says why: %j', async (answer, words) => {
  const page = await open('?token=t', answer);
  await expect.element(page.getByText(words)).toBeVisible();
  const toShared = page.getByRole('link', { name: 'See what is shared with you' });
  await expect.element(toShared).toHaveAttribute('href', '/library/shared');
});

test('without a token nobody is asked', async () => {
  const page = await open('', {});
  await expect.element(page.getByText(/doesn’t exist/)).toBeVisible();
  expect(invoke).not.toHaveBeenCalled();
});

test('an invitation that could not be accepted stays, and says so', async () => {
  const preview = { targetType: 'artifact', targetId: 'a', title: '', invitedBy: 'Ada' };
  const page = await open('?token=t', { ok: true, data: preview }, 'reopen');
  await expect.element(page.getByText('Untitled')).toBeVisible();
  await expect.element(page.getByRole('alert').getByText(/again from the email/)).toBeVisible();
  await expect.element(page.getByRole('button', { name: 'Open', exact: true })).toBeEnabled();
});
