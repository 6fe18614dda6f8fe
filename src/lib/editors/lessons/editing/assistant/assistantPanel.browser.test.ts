import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { assistantTexts } from './assistantTexts.ts';
import FlowAssistantPanel from './FlowAssistantPanel.svelte';
import { wordsOfRun } from './wordsOfRun.ts';

beforeAll(async () => {
  await speak('en');
  await bringTexts(assistantTexts);
});

const field = page.getByRole('textbox', { name: 'Ask the assistant' });
const said = () =>
  page
    .getByRole('listitem')
    .elements()
    .map((item) => item.textContent.trim());

test('an answer grows as it comes, and what came stays when the rest fails', async () => {
  let goOn = () => {};
  const waits = new Promise<void>((resolve) => (goOn = resolve));
  const run = vi.fn(async function* (message: string) {
    if (message === 'Nothing') return;
    yield 'One';
    await waits;
    yield ' two';
    throw new Error('Broken off');
  });
  const screen = await render(FlowAssistantPanel, { run, seed: 'Nothing' });
  await expect.element(field).toHaveValue('Nothing');
  await userEvent.type(field, '{Enter}');
  await vi.waitFor(() => expect(said()).toEqual(['Nothing', 'Done, with nothing to add.']));
  // The same beginning is not put there twice.
  await expect.element(field).toHaveValue('');

  await field.fill('Count');
  await screen.rerender({ seed: 'Another' });
  await expect.element(field).toHaveValue('Count');
  await page.getByRole('button', { name: 'Send' }).click();
  await vi.waitFor(() => expect(said().at(-1)).toBe('One'));
  await expect.element(field).toBeDisabled();
  goOn();
  await vi.waitFor(() => expect(said().at(-1)).toBe('One two\n\n(error of the assistant)'));
  expect(run.mock.lastCall).toEqual([
    'Count',
    [
      { role: 'user', text: 'Nothing' },
      { role: 'assistant', text: 'Done, with nothing to add.' },
    ],
  ]);
});

test('of a run all words come once, also those that were written before anybody listened', async () => {
  const listeners = new Map<string, (told: unknown) => void>();
  const run = { threadId: 't', runId: 'r' };
  const piece = (delta: string, accumulatedLength: number, segment = 1) => {
    const place = { agentId: 'r', runId: 'r', stepId: 's', segment, segmentAt: 0, at: 0 };
    const payload = { ...place, kind: 'text', delta, accumulatedLength };
    const event = { eventType: 'channel.stream_delta', payload };
    listeners.get('agent:event')?.({ runId: 'r', event });
  };
  const message = (content: string) => ({
    role: 'assistant',
    runId: 'r',
    content,
    messageId: content,
  });
  window.dovrane = {
    on(name: string, listener: (told: unknown) => void) {
      listeners.set(name, listener);
      return () => listeners.delete(name);
    },
    async invoke(channel: string) {
      if (channel === 'thread:messages') return { rows: [message('Two. Three.'), message('One.')] };
      piece('One.', 4, 0);
      piece('Two.', 4);
      piece('Two.', 4);
      // What is between is missing.
      piece('ee.', 11);
      listeners.get('agent:done')?.({ runId: 'r', outcome: { status: 'completed' } });
      return undefined;
    },
  } as unknown as Bridge;
  const words: string[] = [];
  const { signal } = new AbortController();
  for await (const word of wordsOfRun(run, { signal, asks: '' })) words.push(word);
  expect(words).toEqual(['One.', '\n\nTwo.', ' Three.']);
  expect(listeners.size).toBe(0);
  delete window.dovrane;
});
