import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import { updateRunState } from '../../runStates.svelte.ts';
import FeedView from '../../FeedView.svelte';
import type { RowOf } from '../../feedRow.ts';

beforeAll(() => speak('en'));

const host = {
  threadId: 't',
  detailed: false,
  openFile: () => {},
  fileHref: () => undefined,
  pickAnswer: () => {},
};

test('a call says when it takes longer than it was allowed', async () => {
  updateRunState('slow', (state) => {
    const stalled = { stepId: 'c', tool: 'bash', budgetMs: 30_000, elapsedMs: 31_000, seenAt: 0 };
    state.steps.set('c', { stalled });
  });
  const row: RowOf<'shellop'> = {
    kind: 'shellop',
    id: 'c',
    runId: 'slow',
    timestamp: 0,
    status: 'action',
    action: 'exec',
    session: 'default',
    command: 'npm ci',
  };
  const entryOf = (msg: typeof row) => ({ key: 'c', msg, draw: 'row' as const, extras: {} });
  const { rerender } = await render(FeedView, { host, entries: [entryOf(row)] });
  const note = page.getByText('This is taking longer than expected (30 s).');
  await expect.element(note).toBeVisible();
  await expect.element(page.getByText('npm ci')).toBeVisible();
  await rerender({ entries: [entryOf({ ...row, status: 'result' })] });
  await expect.element(note).not.toBeInTheDocument();
});

test('files that a command has deleted can be brought back from its line', async () => {
  const row: RowOf<'shellop'> = {
    kind: 'shellop',
    id: 'c',
    runId: 'r',
    timestamp: 0,
    status: 'result',
    action: 'exec',
    session: 'default',
    command: 'rm *.md',
    facts: { keptUntil: new Date(Date.now() + 60_000).toISOString(), notOwn: true },
  };
  const entryOf = (msg: typeof row) => ({ key: 'c', msg, draw: 'row' as const, extras: {} });
  const { rerender } = await render(FeedView, { host, entries: [entryOf(row)] });
  const button = page.getByRole('button', { name: 'Bring back' });
  await expect.element(button).toBeVisible();
  await rerender({ entries: [entryOf({ ...row, broughtBackTo: 'thesis.md' })] });
  await expect.element(button).not.toBeInTheDocument();
  await expect.element(page.getByText('Brought back')).toBeVisible();
});

test('a secret that a command has printed is a mark, which nobody takes for its words', async () => {
  const row: RowOf<'shellop'> = {
    kind: 'shellop',
    id: 'c',
    runId: 'r',
    timestamp: 0,
    status: 'result',
    action: 'exec',
    session: 'default',
    command: 'env',
    output: 'KEY=[key redacted]\nLANG=[C]\n',
  };
  const entries = [{ key: 'c', msg: row, draw: 'row' as const, extras: {} }];
  await render(FeedView, { host, entries });
  await page.getByText('env', { exact: true }).click();
  const output = page.getByRole('figure', { name: 'Output' }).getByRole('code');
  await expect.element(output).toHaveTextContent('KEY=hidden secret LANG=[C]');
  await expect.element(output.getByRole('mark')).toBeVisible();
});
