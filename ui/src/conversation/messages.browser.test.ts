import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import AgentMessage from './AgentMessage.svelte';
import UserMessage from './UserMessage.svelte';
import VariantSwitch from './VariantSwitch.svelte';

const lines = (count: number) => Array.from({ length: count }, (_, at) => `line ${at}`).join('\n');
const snippet = (text: string) => createRawSnippet(() => ({ render: () => `<i>${text}</i>` }));
const expand = { more: 'More', less: 'Less' };

test('a long message unfolds and folds, a short one has nothing to unfold', async () => {
  const more = page.getByRole('button', { name: 'More' });
  const { rerender, container } = await render(UserMessage, { text: lines(3), clamp: 3, expand });
  const text = container.querySelector('.dv-msg-moi');
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  await expect.element(more).not.toBeInTheDocument();
  const folded = text?.clientHeight;

  await rerender({ text: lines(9) });
  await expect.element(more).toHaveAttribute('aria-controls', text?.id);
  await more.click();
  const less = page.getByRole('button', { name: 'Less' });
  await expect.element(less).toHaveAttribute('aria-expanded', 'true');
  expect(text?.clientHeight).toBe(3 * (folded ?? 0));
  await less.click();
  await expect.element(more).toBeVisible();
  expect(text?.clientHeight).toBe(folded);
});

test('a waiting message can be taken back, even one that is only a file', async () => {
  const onclick = vi.fn();
  const waiting = { label: 'Read next', withdraw: { label: 'Take it back', onclick } };
  const { container, rerender } = await render(UserMessage, { text: 'and this', waiting });
  const withdraw = page.getByRole('button', { name: 'Take it back' });
  await withdraw.click();
  await rerender({ text: ' \n ', attachments: snippet('stairs.jpg') });
  expect(container.querySelector('.dv-msg-moi')).toBeNull();
  await expect.element(page.getByText('stairs.jpg')).toBeVisible();
  await withdraw.click();
  expect(onclick).toHaveBeenCalledTimes(2);
  await rerender({ waiting: { ...waiting, withdraw: { ...waiting.withdraw, busy: true } } });
  await expect.element(withdraw).toBeDisabled();
});

test.each([
  ['done', ['Dovrane', 'actions']],
  ['streaming', ['Dovrane', 'actions', 'Reading']],
  ['info', []],
] as const)('an agent’s message that is %s also shows %j', async (state, shown) => {
  const { container } = await render(AgentMessage, {
    state,
    by: 'Dovrane',
    locale: 'en',
    workingLabel: 'Reading',
    children: snippet('body'),
    actions: snippet('actions'),
  });
  const message = container.querySelector('.dv-msg-agent');
  for (const word of ['Dovrane', 'actions', 'Reading'] as const) {
    expect(message?.textContent.includes(word), word).toBe(
      (shown as readonly string[]).includes(word),
    );
  }
  expect(message?.ariaBusy).toBe(state === 'streaming' ? 'true' : null);
});

test('answers are stepped through from the first to the last', async () => {
  const onpick = vi.fn();
  const labels = { previousLabel: 'Before', nextLabel: 'Next' };
  const label = (index: number, total: number) => `Answer ${index} of ${total}`;
  const { rerender } = await render(VariantSwitch, {
    index: 1,
    total: 2,
    onpick,
    label,
    ...labels,
  });
  await expect.element(page.getByRole('group', { name: 'Answer 1 of 2' })).toBeVisible();
  await expect.element(page.getByRole('button', { name: 'Before' })).toBeDisabled();
  await page.getByRole('button', { name: 'Next' }).click();
  expect(onpick).toHaveBeenCalledWith(2);
  await rerender({ total: 1 });
  await expect.element(page.getByRole('group')).not.toBeInTheDocument();
});
