import '@dovrane/ui/styles.css';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import InterruptCard from './InterruptCard.svelte';

beforeAll(() => speak('en'));
afterEach(() => {
  vi.unstubAllGlobals();
  sessionStorage.clear();
});

const interrupt = {
  agentId: 'r',
  runId: 'r',
  interruptId: 'i',
  payload: { type: 'input_request', inputType: 'text', description: 'Where to?' },
  submitting: false,
  lapsed: false,
};

test('a card keeps what was written until the run has taken it', async () => {
  const invoke = vi.fn().mockRejectedValueOnce(new Error('offline'));
  invoke.mockResolvedValue({ accepted: true });
  vi.stubGlobal('dovrane', { invoke, on: vi.fn() });
  const { rerender } = await render(InterruptCard, { interrupt, threadId: 't' });
  const field = page.getByRole('textbox', { name: 'Where to?' });
  const send = page.getByRole('button', { name: 'Send to the agent' });
  await field.fill('Home');
  await send.click();
  await expect.element(page.getByRole('alert')).toBeVisible();

  // Its record is another one whenever the state of the question changes.
  await rerender({ interrupt: { ...interrupt, payload: { ...interrupt.payload } } });
  await expect.element(field).toHaveValue('Home');
  await send.click();
  await expect.element(field).not.toBeInTheDocument();
  expect(invoke).toHaveBeenLastCalledWith('agent:resolve', {
    agentId: 'r',
    response: { inputValue: 'Home', interruptId: 'i' },
  });
});
