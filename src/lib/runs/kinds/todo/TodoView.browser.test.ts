import '@dovrane/ui/styles.css';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import type { DrawEntry } from '../../drawPlan.ts';
import FeedView from '../../FeedView.svelte';
import type { TodoItem } from './todoKind.ts';

beforeAll(() => speak('en'));
beforeEach(() => page.viewport(1000, 800));

const host = {
  threadId: 't',
  detailed: false,
  openFile: () => {},
  fileHref: () => undefined,
  pickAnswer: () => {},
};

const todo = (id: string, latestOfRun: boolean, items: readonly TodoItem[]): DrawEntry => ({
  key: id,
  msg: { kind: 'todoop', id, timestamp: 0, status: 'result', items },
  draw: 'row',
  extras: { latestOfRun },
});

test('only the newest list of what there is to do is unfolded, and says what goes on', async () => {
  const items: TodoItem[] = [
    { content: 'Read', status: 'completed' },
    { content: 'Write', activeForm: 'Writing', status: 'in_progress' },
    { content: 'Draw', status: 'in_progress' },
  ];
  const { rerender } = await render(FeedView, { host, entries: [todo('a', true, items)] });
  await expect.element(page.getByText('1 of 3 · Writing and 1 other')).toBeVisible();
  await expect.element(page.getByText('Draw')).toBeVisible();
  await rerender({ entries: [todo('a', false, items)] });
  await expect.element(page.getByText('1 of 3')).toBeVisible();
  await expect.element(page.getByText('Draw')).not.toBeInTheDocument();
});
