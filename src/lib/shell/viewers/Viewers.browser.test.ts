import '@dovrane/ui/styles.css';
import { toasts } from '@dovrane/ui';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { openThreadFile } from '#lib/loading/viewers/openThreadFile.ts';
import { openViewer } from '#lib/loading/viewers/viewers.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import Viewers from './Viewers.svelte';

beforeAll(() => speak('en'));
beforeEach(() => {
  toasts.items = [];
});

const shell = { action: 'exec', session: 'default', input: '', failed: false } as const;

test('a viewer opens over the page with what it is given, and closes', async () => {
  await render(Viewers);
  expect(openViewer('shell', { ...shell, command: 'ls', output: 'a.md' })).toBe(true);
  await expect.element(page.getByRole('dialog').getByText('a.md')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  openViewer('editDiff', { path: 'notes/b.md', edits: [{ before: 'tea', after: 'coffee' }] });
  await expect.element(page.getByRole('dialog', { name: 'b.md' })).toBeVisible();
});

test('a file without a viewer is downloaded, and a toast says so or says why not', async () => {
  await render(Viewers);
  const saved: string[] = [];
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (
    this: HTMLAnchorElement,
  ) {
    saved.push(this.download);
  });
  const refusal = { status: 404, detail: 'No such file', reason: 'not-pushed-yet' };
  const fetched = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValueOnce(new Response('Tea'))
    .mockResolvedValueOnce(Response.json(refusal, { status: 404 }));
  const file = { threadId: 't', path: '/workspace/notes/a b.md' };
  await openThreadFile(file);
  await openThreadFile(file);
  expect(fetched.mock.calls[0]?.[0]).toBe('/v1/thread/t/files/asset/notes/a%20b.md');
  expect(saved).toEqual(['a b.md']);
  expect(toasts.items.map(({ text }) => text)).toEqual([
    '“a b.md” can’t be opened here yet, so it’s being downloaded.',
    'The agent hasn’t handed over this file yet. Try again in a moment.',
  ]);
  click.mockRestore();
  fetched.mockRestore();
});
