import { expect, it, vi } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { readRunEvents, runIdFromUrl } from './readRunEvents.ts';

const RUN = '0b9ddb2e-6a5c-4d3e-9f14-2f6a1f0c7a11';

it('takes nothing but an id for a run', () => {
  expect(runIdFromUrl(new URLSearchParams({ run: RUN }))).toBe(RUN);
  expect(runIdFromUrl(new URLSearchParams({ run: '../x' }))).toBeNull();
});

it('reads the events page by page, as many as are wanted', async () => {
  const all = Array.from({ length: 450 }, (_, n) => ({ eventId: String(n), eventType: 'stuck' }));
  const invoke = vi.fn(
    async (_channel: string, payload: { limit: number; after: string | null }) => {
      const from = Number(payload.after ?? 0);
      const end = from + Math.min(payload.limit, 150);
      return { events: all.slice(from, end), total: 450, next: end < 450 ? String(end) : null };
    },
  );
  const bridge = { invoke } as unknown as Bridge;
  const read = async (query: Record<string, string>) => {
    const settled = await readRunEvents(bridge, new URLSearchParams(query));
    return settled?.ok ? [settled.value.events.length, settled.value.total] : settled;
  };
  expect(await read({ run: RUN })).toEqual([200, 450]);
  expect(await read({ run: RUN, 'run-events': '400' })).toEqual([450, 450]);
  expect(await read({ run: 'none' })).toBeNull();
  invoke.mockRejectedValueOnce(new Error('gone'));
  expect(await read({ run: RUN })).toEqual({ ok: false });
});
