/*
 * Clicks Copy in the rendered dialog while a stubbed bridge answers each request as pending, then
 * counts the requests and looks for the closing words.
 */
import '@dovrane/ui/styles.css';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import LibraryLinkDialog from './LibraryLinkDialog.svelte';

beforeAll(() => speak('en'));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a copy that never comes is asked for ten times, and not all the time', async () => {
  // A 503 with a retryAfter that is not null means pending; zero counts as a wait too.
  const pending = { ok: false, status: 503, reason: 'pending', subjects: [], retryAfter: 0 };
  const invoke = vi.fn(async () => pending);
  vi.stubGlobal('dovrane', { invoke, on: () => () => {} });
  await render(LibraryLinkDialog, {
    name: 'Film.mov',
    where: 'OneDrive',
    driveId: 'd',
    itemId: 'i',
    how: 'copy',
    copyable: true,
    closeHref: '/library/onedrive',
    refusal: null,
  });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  page
    .getByRole('button', { name: 'Copy', exact: true })
    .element()
    .dispatchEvent(new MouseEvent('click'));
  await vi.waitFor(() => expect(invoke).toHaveBeenCalledOnce());
  // Even with a retryAfter of 0, nothing is asked again within 1.9 seconds.
  await vi.advanceTimersByTimeAsync(1_900);
  expect(invoke).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(60_000);
  // The first request and ten repeats make eleven; a full minute brings no more.
  expect(invoke).toHaveBeenCalledTimes(11);
  vi.useRealTimers();
  await expect.element(page.getByText(/Look later/)).toBeVisible();
});
