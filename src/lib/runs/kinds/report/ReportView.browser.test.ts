import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import FeedView from '../../FeedView.svelte';
import type { ReportRow } from './reportKind.ts';

beforeAll(() => speak('en'));

test('a report is there as soon as its view has been fetched', async () => {
  const about = { nodeId: 'n', skillId: 'research', sources: [], words: 2, cited: 0 };
  const sections = [{ index: 1, title: 'Bees', text: 'They fly.' }];
  const msg: ReportRow = {
    kind: 'report',
    id: 'report:n',
    timestamp: 0,
    report: { ...about, state: 'writing', sections },
  };
  const host = {
    threadId: 't',
    detailed: false,
    openFile: () => {},
    fileHref: () => undefined,
    pickAnswer: () => {},
  };
  const entries = [{ key: msg.id, msg, draw: 'row' as const, extras: {} }];
  const { container } = await render(FeedView, { host, entries });
  await expect.element(page.getByRole('article', { name: 'Writing the report' })).toBeVisible();
  expect(container.querySelector('[data-feed="card"]')).not.toBeNull();
});
