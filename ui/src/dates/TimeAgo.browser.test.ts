import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import TimeAgo from './TimeAgo.svelte';

afterEach(() => vi.useRealTimers());

test('the age grows while it is looked at', async () => {
  vi.useFakeTimers({ now: Date.parse('2025-03-05T12:00:00Z') });
  const { container } = await render(TimeAgo, { date: '2025-03-05T11:58:00Z', locale: 'en' });
  expect(container.textContent).toBe('2 minutes ago');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(container.textContent).toBe('3 minutes ago');
});
