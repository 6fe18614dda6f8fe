import '@dovrane/ui/styles.css';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { readInterruptPayload } from '#lib/bridge/interrupts/payloads.ts';
import { speak } from '#lib/shell/testTexts.ts';
import InterruptForm from './InterruptForm.svelte';

beforeAll(() => speak('en'));
beforeEach(() => sessionStorage.clear());

test('the parts of a plan are put in order with a finger, and removed by keyboard', async () => {
  const parts = ['Tides', 'Winds', 'Knots'].map((title) => ({ id: title, title, slides: 1 }));
  const fields = [{ id: 'plan', kind: 'deck_plan', default: parts }];
  const payload = readInterruptPayload({ type: 'form', spec: { title: 'Course', fields } });
  if (payload?.type !== 'form') throw new Error('No form');
  const onResolve = vi.fn();
  const props = { payload, onResolve, threadId: 't', runId: 'r', interruptId: 'plan' };
  const form = await render(InterruptForm, props);
  const handle = (n: number) => page.getByRole('button', { name: `Move part ${n}`, exact: true });

  const first = handle(1).element();
  const touch = (type: string, on: Element) => {
    const { x: clientX, y: clientY } = on.getBoundingClientRect();
    const at = { bubbles: true, pointerType: 'touch', clientX: clientX + 5, clientY: clientY + 5 };
    first.dispatchEvent(new PointerEvent(type, at));
  };
  const last = handle(3).element();
  touch('pointerdown', first);
  touch('pointermove', last);
  touch('pointerup', last);
  await expect.element(page.getByRole('textbox', { name: 'Part 3' })).toHaveValue('Tides');

  const remove = page.getByRole('button', { name: 'Remove part 1' });
  (remove.element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(handle(1)).toHaveFocus();
  // What was entered is there again after a look at something else.
  await form.unmount();
  await render(InterruptForm, props);
  await page.getByRole('button', { name: 'Continue' }).click();
  const plan = [{ title: 'Knots' }, { title: 'Tides' }];
  expect(onResolve).toHaveBeenCalledWith({
    formResult: { plan: plan.map((part) => expect.objectContaining(part)) },
  });
});
