import '@dovrane/ui/styles.css';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { refusedFile } from '#lib/bridge/files/threadFileFailure.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { offerViewers } from '#lib/loading/viewers/viewers.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import FileViewer from './FileViewer.svelte';
import { closeFileViewer, openFileViewer, openFileViewerAt } from './fileViewer.svelte.ts';

const invoke = vi.fn();
const THREAD = 't1';

beforeAll(() => {
  offerViewers(['file']);
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  return speak('en');
});
afterAll(() => delete window.dovrane);
beforeEach(() => invoke.mockReset());

const textOf = (lines: number) => ({
  ok: true,
  content: Array.from({ length: lines }, (_, n) => `tea = ${n + 1}\n`).join(''),
  bytes: 9,
  mtimeMs: 0,
  truncated: false,
  encoding: 'utf-8',
});
const change = (digest: string | null) =>
  dispatchLive({ type: 'thread.file', threadId: THREAD, path: 'src/tea.py', digest });
const region = () => page.getByRole('region', { name: 'Text' });
const line = (n: number) => region().element().querySelector<HTMLElement>(`[data-line="${n}"]`);

test('a file on its way comes by itself, at its line and in colours, and stays there as it grows', async () => {
  invoke.mockResolvedValue(refusedFile('not-pushed-yet'));
  await render(FileViewer);
  openFileViewerAt('/workspace/src/tea.py', 300, undefined, undefined, THREAD);
  await expect.element(page.getByText(/hasn’t handed over this file yet/)).toBeVisible();

  invoke.mockResolvedValue(textOf(400));
  change('d1');
  await expect.element(region()).toBeVisible();
  await expect.poll(() => line(300)?.querySelector('.tok-number')?.textContent).toBe('300');
  expect(line(300)?.dataset).toHaveProperty('target');
  const { scrollTop } = region().element();
  expect(scrollTop).toBeGreaterThan(1000);

  region().element().scrollTop = 0;
  invoke.mockResolvedValue(textOf(500));
  change('d2');
  await expect.poll(() => line(500)).toBeTruthy();
  expect(region().element().scrollTop).toBe(0);

  // A line is chosen by keyboard too.
  await page.getByRole('spinbutton', { name: 'Line' }).fill('450');
  await page.getByRole('button', { name: 'Line numbers' }).click();
  await expect.poll(() => region().element().scrollTop).toBeGreaterThan(scrollTop);
  expect(line(450)?.dataset).toHaveProperty('target');
  closeFileViewer();
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  openFileViewer('src/tea.py', undefined, undefined, THREAD);
  const numbers = page.getByRole('button', { name: 'Line numbers' });
  await expect.element(numbers).toHaveAttribute('aria-pressed', 'false');
  closeFileViewer();
});

test.each([
  [refusedFile('not-addressable-here'), /doesn’t exist in this conversation/, []],
  [refusedFile('storage-unreachable'), /storage isn’t responding/, ['Try again', 'Download']],
  [
    { ok: false, error: 'No network', retryable: true },
    /couldn’t be loaded/,
    ['Try again', 'Download'],
  ],
  [{ ok: false, error: 'no text' }, /file can’t be opened/, ['Download']],
])('a file that cannot be had says why: %j', async (answer, words, acts) => {
  invoke.mockResolvedValue(answer);
  await render(FileViewer);
  openFileViewer('notes/a.txt', undefined, undefined, THREAD);
  await expect.element(page.getByText(words)).toBeVisible();
  const offered = ['Try again', 'Download'].filter(
    (name) => page.getByText(name, { exact: true }).elements().length > 0,
  );
  expect(offered).toEqual(acts);
  closeFileViewer();
});
