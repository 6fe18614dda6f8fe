import '../styles/index.css';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import CopyButton from './CopyButton.svelte';
import CopyField from './CopyField.svelte';

beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const clipboard = () => vi.spyOn(navigator.clipboard, 'writeText');
const click = () => new MouseEvent('click', { bubbles: true });
const press = () => page.getByRole('button').element().dispatchEvent(click());
const copied = () => expect.element(page.getByRole('button', { name: 'Copied' }));
const normal = () => expect.element(page.getByRole('button', { name: 'Copy' }));

test('a copy is confirmed for a moment, a button from its first click, a field from its last', async () => {
  const write = clipboard().mockResolvedValue();
  const button = await render(CopyButton, {
    text: 'a link',
    labels: { copy: 'Copy', copied: 'Copied' },
  });
  press();
  await copied().toBeVisible();
  vi.advanceTimersByTime(1000);
  press();
  await Promise.resolve();
  vi.advanceTimersByTime(800);
  await normal().toBeVisible();
  expect(write).toHaveBeenCalledWith('a link');
  await button.unmount();

  await render(CopyField, { value: 'a link', copyLabel: 'Copy', copiedLabel: 'Copied' });
  press();
  await copied().toBeVisible();
  vi.advanceTimersByTime(1000);
  press();
  await Promise.resolve();
  vi.advanceTimersByTime(1500);
  await copied().toBeVisible();
  vi.advanceTimersByTime(100);
  await normal().toBeVisible();
});

test('a copy that was not allowed is not confirmed', async () => {
  const write = clipboard().mockRejectedValue(new Error('denied'));
  await render(CopyField, { value: 'a link', copyLabel: 'Copy', copiedLabel: 'Copied' });
  press();
  await vi.waitFor(() => expect(write).toHaveBeenCalled());
  await normal().toBeVisible();
});
