/*
 * Drives the takeover dialog in a real browser against a stubbed bridge and checks what it sends
 * through invoke. One test slows down the first call to show that inputs still arrive in order,
 * with the give back last; the other closes an untouched dialog and expects no call.
 */
import '@dovrane/ui/styles.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import TakeoverDialog from './TakeoverDialog.svelte';

beforeAll(() => speak('en'));

test('what a person does arrives in order on a slow line, and then the browser goes back', async () => {
  const arrived: unknown[] = [];
  // The first call takes 80 ms and the next two none, so calls sent side by side would arrive as
  // Tab, give back, Harbour. The expected order needs each call to wait for the one before.
  const waits = [80, 0, 0];
  // The run id is taken out, so that the comparison below sees only the input itself.
  const invoke = async (_: string, { runId: __, ...input }: Record<string, unknown>) => {
    await new Promise((resolve) => setTimeout(resolve, waits.shift()));
    arrived.push(input);
  };
  vi.stubGlobal('dovrane', { invoke, on: () => () => {} });
  await render(TakeoverDialog, { runId: 'r', open: true });

  await userEvent.fill(page.getByRole('textbox'), 'Harbour');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('textbox')).toHaveValue('');
  await page.getByRole('button', { name: 'Tab', exact: true }).click();
  await page.getByRole('button', { name: 'Give back to the agent' }).last().click();
  await expect
    .poll(() => arrived)
    .toEqual([
      { kind: 'type', text: 'Harbour' },
      { kind: 'key', key: 'Tab' },
      { kind: 'give_back' },
    ]);
});

test('a browser that nobody touched is not given back', async () => {
  const invoke = vi.fn();
  vi.stubGlobal('dovrane', { invoke, on: () => () => {} });
  const { rerender } = await render(TakeoverDialog, { runId: 'r', open: true });
  await rerender({ open: false });
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  expect(invoke).not.toHaveBeenCalled();
});
