import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BridgeEvents } from '../access/bridgeEvents.ts';
import { readFileRetrying } from './readFileRetrying.ts';

const invoke = vi.hoisted(() => vi.fn());
const events = new BridgeEvents();
vi.mock('../access/getBridge.ts', () => ({
  getBridge: () => ({ invoke, on: events.on.bind(events) }),
}));

const PENDING = { ok: false, error: 'not yet', pending: true, reason: 'not-pushed-yet' };
const DONE = {
  agentId: 'r',
  runId: 'r',
  outcome: { status: 'completed', producedEffects: [], durationMs: 1 },
};

beforeEach(() => {
  vi.useFakeTimers();
  invoke.mockReset().mockResolvedValue(PENDING);
});
afterEach(() => vi.useRealTimers());

it('reads a file on its way after pauses, then at the end of each run, and tells of it once', async () => {
  const onLater = vi.fn();
  const first = await readFileRetrying('a.md', onLater, { threadId: 't' });
  expect(first).toMatchObject({ ok: false, pending: true, retrying: true, retryable: true });
  const reads: number[] = [];
  for (const pause of [1500, 3000, 5000, 60_000]) {
    await vi.advanceTimersByTimeAsync(pause - 1);
    reads.push(invoke.mock.calls.length);
    await vi.advanceTimersByTimeAsync(1);
  }
  expect([...reads, invoke.mock.calls.length]).toEqual([1, 2, 3, 4, 4]);

  events.emit('agent:done', DONE);
  await vi.advanceTimersByTimeAsync(0);
  expect(invoke).toHaveBeenCalledTimes(5);
  expect(onLater).not.toHaveBeenCalled();
  const text = { ok: true, content: 'Tea' };
  invoke.mockResolvedValue(text);
  await vi.advanceTimersByTimeAsync(1500);
  events.emit('agent:done', DONE);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onLater).toHaveBeenCalledExactlyOnceWith(text);
  expect(invoke).toHaveBeenCalledTimes(6);
  expect(invoke).toHaveBeenLastCalledWith('file:read', { path: 'a.md', threadId: 't' });
});

it('ends with the first refusal that is final, and when nobody waits any more', async () => {
  const onLater = vi.fn();
  await readFileRetrying('a.md', onLater);
  invoke.mockRejectedValue(new Error('gone'));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onLater).toHaveBeenCalledExactlyOnceWith({
    ok: false,
    error: 'gone',
    pending: false,
    retrying: false,
    retryable: false,
  });

  invoke.mockResolvedValue(PENDING);
  const waiting = new AbortController();
  await readFileRetrying('b.md', onLater, { signal: waiting.signal });
  const { length } = invoke.mock.calls;
  waiting.abort();
  await vi.advanceTimersByTimeAsync(60_000);
  events.emit('agent:done', DONE);
  expect(invoke).toHaveBeenCalledTimes(length);
});
