import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { openViewer } from '#lib/loading/viewers/viewers.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import Viewers from './Viewers.svelte';

beforeAll(() => speak('en'));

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
