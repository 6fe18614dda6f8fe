import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { Announcer } from './announcer.svelte.ts';
import Confetti from './Confetti.svelte';
import KcFrame from './KcFrame.svelte';

test('each answer is heard once, also when it is as wrong as the one before', async () => {
  const starts = vi.spyOn(OscillatorNode.prototype, 'start');
  const children = createRawSnippet(() => ({ render: () => '<p>A question</p>' }));
  const shown = await render(KcFrame, { kcState: 'idle', children });
  await userEvent.click(page.getByText('A question'));
  const frame = shown.container.querySelector('.dv-kc');
  expect(frame?.getAttribute('data-nonce')).toBe('0');
  for (const kcState of ['submitted-wrong', 'idle', 'submitted-wrong', 'submitted-wrong'] as const)
    await shown.rerender({ kcState });
  expect(frame?.getAttribute('data-nonce')).toBe('3');
  expect(frame?.className).toMatch('dv-kc--submitted-wrong');
  expect(starts).toHaveBeenCalledTimes(2);
});

test('what is said goes away some time after it was said last', () => {
  vi.useFakeTimers();
  const announcer = new Announcer();
  announcer.push('One');
  announcer.push('Now', { interrupt: true });
  vi.advanceTimersByTime(4000);
  announcer.push('Two');
  announcer.push('');
  vi.advanceTimersByTime(4000);
  expect([announcer.polite, announcer.assertive]).toEqual(['Two', '']);
  vi.advanceTimersByTime(1000);
  expect(announcer.polite).toBe('');
  vi.useRealTimers();
});

test('confetti falls until it is gone, and not for those who want less motion', async () => {
  const { component, container } = await render(Confetti);
  const canvas = container.querySelector('canvas');
  const isDrawn = () => {
    const { data = [] } =
      canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height) ?? {};
    return data.some(Boolean);
  };
  const always = matchMedia('all');
  const asked = vi.spyOn(window, 'matchMedia').mockReturnValue(always);
  component.burst();
  await new Promise(requestAnimationFrame);
  expect(isDrawn()).toBe(false);
  asked.mockRestore();
  component.burst(100);
  await expect.poll(isDrawn).toBe(true);
  await expect.poll(isDrawn).toBe(false);
});
