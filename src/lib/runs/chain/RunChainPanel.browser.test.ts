/*
 * Renders the run panel in a browser and checks it by what a person can see and press. The first
 * test hands it a run's history, opens files and a row, then sends a live event over the bridge.
 * The second hands it just the state of a run and reads the summary.
 */
import '@dovrane/ui/styles.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import { offerViewers, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { newRunState } from '../runState.ts';
import RunChainPanel from './RunChainPanel.svelte';

/**
 * The global that the panel finds and the tests share this one object, so an event emitted here
 * reaches the panel.
 */
const bridge = new BridgeEvents();

beforeAll(async () => {
  await speak('en');
  offerViewers(['markdown', 'file']);
  vi.stubGlobal('dovrane', bridge);
});

/**
 * The id joins step and status, so a step reported again with another status is a new event.
 */
const step = (stepId: string, status: string, payload: object) => ({
  eventId: `${stepId} ${status}`,
  eventType: 'step.update',
  runId: 'run',
  payload: { stepId, status, ...payload },
});

test('a run is followed from its rows to its files, by mouse and by keyboard', async () => {
  const reason = 'The harbour master asked for a table that fits on a single page of paper.';
  const write = { toolName: 'write', toolArgs: { path: 'tides.md' }, reason };
  const events = [
    step('a', 'done', write),
    step('b', 'done', { toolName: 'read', toolPath: 'src/tides.ts', toolRange: [12, 40] }),
  ];
  const chain = { ok: true, value: { events, total: 2 } } as const;
  const onClose = vi.fn();
  await render(RunChainPanel, { threadId: 't', selectedRunId: 'run', chain, onClose });

  // Without exact, the name would also match the row's own button, 'Write file · tides.md'.
  await userEvent.click(page.getByRole('button', { name: 'tides.md', exact: true }));
  expect(viewerOverlay('markdown').content).toEqual({ threadId: 't', path: 'tides.md', line: 1 });
  // A click on the file must not open its row, so the reason is still hidden.
  await expect.element(page.getByText(reason)).not.toBeInTheDocument();
  await userEvent.click(page.getByTitle('Open the file at line 12'));
  expect(viewerOverlay('file').content).toMatchObject({ path: 'src/tides.ts', line: 12 });

  const row = page.getByRole('button', { name: 'Write file · tides.md' });
  row.element().focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText(reason)).toBeVisible();

  const event = step('c', 'running', { toolName: 'bash' });
  // Both ids name the selected run, and the open panel has to show the step without being given a
  // new chain.
  bridge.emit('agent:event', { agentId: 'run', runId: 'run', event });
  await expect.element(page.getByText('Run command · in progress')).toBeVisible();
  await userEvent.click(page.getByRole('button', { name: 'Close the details' }));
  expect(onClose).toHaveBeenCalledOnce();
});

test('without a selected run, the panel sums up how one stands', async () => {
  const runState = {
    ...newRunState('run'),
    phase: 'failed',
    progress: { phase: 'Reading', percent: 140 },
    errors: [{ text: 'The model went away.', detail: 'ECONNRESET' }],
    result: { content: 'High water at **noon**.', durationMs: 1250 },
  };
  await render(RunChainPanel, { threadId: 't', runState });
  const panel = page.getByRole('region', { name: 'How this answer came about' });
  for (const text of ['Failed', 'ECONNRESET', 'Result · 1.3 s', 'noon']) {
    await expect.element(panel.getByText(text)).toBeVisible();
  }
  // The state says 140 percent, and the bar has to stop at 100.
  await expect.element(panel.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '100');
});
