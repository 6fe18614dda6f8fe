import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { cdp, page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { thinking } from '../icons/roles.ts';
import ComposerBar from './ComposerBar.svelte';
import StopAct from './StopAct.svelte';
import Working from './Working.svelte';

afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  await prefer('no-preference');
});

function prefer(motion: 'reduce' | 'no-preference') {
  return cdp().send('Emulation.setEmulatedMedia', {
    features: [{ name: 'prefers-reduced-motion', value: motion }],
  });
}

/** What is seen, and what is heard. */
const seen = () =>
  document.querySelector('[role=status] [aria-hidden] .cursor')?.parentElement?.textContent?.trim();
const heard = () => document.querySelector('[role=status] .sr-only')?.textContent;

test('a label is typed out, without its own dots, and heard whole', async () => {
  vi.useFakeTimers();
  await render(Working, { label: 'Thinking...', typing: true });
  await vi.advanceTimersByTimeAsync(28 * 3);
  expect(seen()).toBe('Thi▌');
  expect(heard()).toBe('Thinking...');
  await vi.advanceTimersByTimeAsync(28 * 20);
  expect(seen()).toBe('Thinking▌...');
});

test('the next label waits its turn, that of a tool does not', async () => {
  vi.useFakeTimers();
  const { rerender } = await render(Working, { label: 'Reading', typing: true });
  await vi.advanceTimersByTimeAsync(300);
  await rerender({ label: 'Writing' });
  await vi.advanceTimersByTimeAsync(890);
  expect(heard()).toBe('Reading');
  await vi.advanceTimersByTimeAsync(20);
  expect(heard()).toBe('Writing');
  await rerender({ label: 'Running the tests', fromTool: true });
  expect(heard()).toBe('Running the tests');
});

test('words take turns while the label stays, and rest where motion is not wanted', async () => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const words = ['One', 'Two'];
  const { unmount } = await render(Working, { label: 'Thinking', words, typing: true });
  expect(heard()).toBe('One');
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard()).toBe('Two');
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard()).toBe('One');
  await unmount();
  expect(vi.getTimerCount()).toBe(0);

  await prefer('reduce');
  await render(Working, { label: 'Thinking', words, typing: true, figure: 'squares' });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(heard()).toBe('One');
  expect(seen()).toBeUndefined();
  const inks = [...document.querySelectorAll('[data-dv-square]')].map(
    (square) => getComputedStyle(square).backgroundColor,
  );
  expect(inks[0]).toBe(inks[2]);
  expect(inks[1]).not.toBe(inks[0]);
});

const stop = { href: '/runs/1/stop', label: 'Stop' };

test('stopping asks first where it should, and the stop that was sent says so', async () => {
  const sent = vi.fn((event: SubmitEvent) => event.preventDefault());
  const enhance = (form: HTMLFormElement) => form.addEventListener('submit', sent);
  const { rerender } = await render(StopAct, { stop: { ...stop, enhance } });
  await page.getByRole('button', { name: 'Stop' }).click();
  expect(sent).toHaveBeenCalledOnce();

  await rerender({ stop: { ...stop, enhance, confirm: 'Stop the run' } });
  await page.getByRole('button', { name: 'Stop' }).click();
  expect(sent).toHaveBeenCalledOnce();
  await page.getByRole('menuitem', { name: 'Stop the run' }).click();
  expect(sent).toHaveBeenCalledTimes(2);
  expect(sent.mock.lastCall?.[0].target).toHaveProperty('method', 'post');

  await rerender({ stop: { ...stop, confirm: 'Stop the run', stopping: 'Stopping' } });
  await expect.element(page.getByText('Stopping')).toBeVisible();
  await expect.element(page.getByRole('button')).not.toBeInTheDocument();
});

test('the bar sends only what can be sent, and tells which way of working was chosen', async () => {
  const onsend = vi.fn();
  const onChoose = vi.fn();
  const choices = [{ id: 'deep', label: 'Thorough' }];
  const work = { icon: thinking, label: 'Way', sections: [{ title: 'Effort', choices, onChoose }] };
  const { rerender } = await render(ComposerBar, {
    canSend: false,
    onsend,
    sendLabel: 'Send',
    work,
  });
  await expect.element(page.getByRole('button', { name: 'Send' })).toBeDisabled();
  await rerender({ canSend: true });
  await page.getByRole('button', { name: 'Send' }).click();
  expect(onsend).toHaveBeenCalledOnce();

  await page.getByRole('button', { name: 'Way' }).click();
  await page.getByRole('menuitemradio', { name: 'Thorough' }).click();
  expect(onChoose).toHaveBeenCalledExactlyOnceWith('deep');
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
});

test('however narrow the bar is, what sends the message stays within it', async () => {
  const acts = { onstop: vi.fn(), stopLabel: 'Stop', onvoice: vi.fn(), voiceLabel: 'Dictate' };
  const { container } = await render(ComposerBar, {
    canSend: true,
    onsend: vi.fn(),
    sendLabel: 'Send',
    work: { icon: thinking, label: 'Way', sections: [] },
    ...acts,
  });
  container.style.width = '160px';
  const { right } = page.getByRole('button', { name: 'Send' }).element().getBoundingClientRect();
  expect(right).toBeLessThanOrEqual(container.getBoundingClientRect().right);
});
