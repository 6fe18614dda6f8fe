/*
 * Plays the service behind the page's threads and counts how often it is asked for messages. Each
 * step shows a thread, emits an event or prepares a window, then lets fake time pass, so the
 * counts tell a read at once from one put off until the thread is shown. The page's threads, its
 * listeners and the stored runs outlive a single test, so the order of tests and steps matters.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { threads } from '../projectsAndThreads.svelte.ts';
import { prepareWindow } from './preparedWindow.ts';
import { beginRun, showThread, threadOfPage } from './threadsOfPage.ts';
import { isArchived, isThreadGone } from '../unlistedThreads.svelte.ts';

/**
 * Shared by all tests, because the page subscribes only once: with a new instance for each test,
 * later events would reach nobody.
 */
const events = new BridgeEvents();
/** What the service has stored, and what it was asked. */
const stored = { content: 'Hello', runs: [{ id: 'r1', status: 'in_progress' }] };
const asked: string[] = [];

async function invoke(channel: string, payload: { threadId?: string }) {
  asked.push(channel);
  if (channel === 'thread:runs') return stored.runs;
  if (channel !== 'thread:messages') return { rows: [], next: null };
  const createdAt = new Date().toISOString();
  const message = { messageId: payload.threadId, role: 'user', createdAt, runId: 'r1' };
  return { rows: [{ ...message, content: stored.content }], next: null };
}

const live = () => dispatchLive({ type: 'live.ready', tells: [], at: new Date().toISOString() });
/**
 * Opened threads stay in the page's map from test to test; a fresh id keeps them apart.
 */
const newId = () => crypto.randomUUID();

/** How often messages are read until everything has settled. */
async function readsAfter(act: () => unknown): Promise<number> {
  // Emptied before each act, so the count, and what a test looks up in it afterwards, belongs to
  // the last act alone.
  asked.length = 0;
  act();
  // Refreshes may wait on timers; one that comes later than these three seconds is not counted.
  await vi.advanceTimersByTimeAsync(3_000);
  return asked.filter((channel) => channel === 'thread:messages').length;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', {
    dovrane: { invoke, on: events.on.bind(events), once: events.once.bind(events) },
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('takes what was prepared for the first read, and never again', async () => {
  const thread = threadOfPage(newId());
  expect(await readsAfter(() => prepareWindow(thread.id, 10))).toBe(1);
  expect(await readsAfter(() => showThread(thread))).toBe(0);
  expect(thread.window?.messages).toHaveLength(1);
  expect(await readsAfter(() => prepareWindow(thread.id, 10))).toBe(0);
});

it('reads anew when something was said since the thread was prepared', async () => {
  const { id: threadId } = threadOfPage(newId());
  await readsAfter(() => prepareWindow(threadId, 10));
  dispatchLive({ type: 'thread.message', threadId });
  expect(await readsAfter(() => showThread(threadOfPage(threadId)))).toBe(1);
});

it('keeps the thread in view as it is stored, and the others for when they are shown', async () => {
  const [thread, other] = [threadOfPage(newId()), threadOfPage(newId())];
  expect(await readsAfter(() => showThread(thread))).toBe(1);
  expect(thread.activeRun).toBe('r1');
  expect(asked).toContain('agent:attach');

  const change = (threadId: string) => () => events.emit('thread:changed', { threadId });
  // Out of view, the thread is only marked stale.
  expect(await readsAfter(change(other.id))).toBe(0);
  // What is stored lags behind while the agent writes.
  expect(await readsAfter(change(thread.id))).toBe(0);
  // The run goes on, but the agent stops writing to wait for the person, and that is when hear()
  // lets the held-back read happen.
  const asks = { eventType: 'interrupt.requested', payload: {} };
  const tell = () => events.emit('agent:event', { agentId: 'r1', runId: 'r1', event: asks });
  expect(await readsAfter(tell)).toBe(1);
  const outcome = { status: 'completed', producedEffects: [], durationMs: 1 };
  // Not put back afterwards: from here on the service names no run, in later tests too.
  stored.runs = [];
  expect(
    await readsAfter(() => events.emit('agent:done', { agentId: 'r1', runId: 'r1', outcome })),
  ).toBe(1);
  expect(thread.activeRun).toBeUndefined();
  // The answer that names a run may come after its end.
  beginRun(thread, { id: 'r1', status: 'queued' });
  // The end has set the phase of r1, so beginRun() returns before it touches the thread.
  expect(thread.activeRun).toBeUndefined();

  // The first live.ready is no reconnect and is passed over. The second has the thread in view
  // read again and marks the others stale.
  expect(await readsAfter(live)).toBe(0);
  expect(await readsAfter(live)).toBe(1);
  expect(await readsAfter(() => showThread(other))).toBe(1);
  // It was in view at the reconnect and was read then, so showing it again asks only for its runs.
  expect(await readsAfter(() => showThread(thread))).toBe(0);
  expect(await readsAfter(change(other.id))).toBe(0);
  expect(await readsAfter(() => showThread(other))).toBe(1);

  // One's own words stand there already.
  const said = () => events.emit('thread:changed', { threadId: other.id, messageId: 'm1' });
  // The id is used up by the first event; the second finds none and is taken for news.
  other.sent.add('m1');
  expect([await readsAfter(said), await readsAfter(said)]).toEqual([0, 1]);
});

it('leaves a thread only when it is really gone', async () => {
  const [id, newer] = [newId(), newId()];
  const list = (ids: string[], hasMore: boolean) =>
    threads.set({ ...threads.get(), rows: ids.map((id) => ({ id })) as never, hasMore });
  // Makes a new Response for each call, as a body can be read only once.
  const answer = vi.fn(async () => Response.json({ title: 'Bees', archivedAt: null }));
  vi.stubGlobal('fetch', answer);

  list([newer], false);
  expect(await isThreadGone(id)).toBe(false);
  list([newer, id], true);
  expect(await isThreadGone(id)).toBe(false);
  expect(answer).toHaveBeenCalledTimes(1);
  list([newer], true);
  expect(await isThreadGone(id)).toBe(false);
  answer.mockResolvedValue(Response.json({}, { status: 404 }));
  expect(await isThreadGone(id)).toBe(true);

  // One that was archived before it was opened stays.
  const archived = newId();
  answer.mockResolvedValue(Response.json({ archivedAt: '2030-01-01T10:00:00Z' }));
  expect(await isThreadGone(archived)).toBe(false);
  expect(isArchived(archived)).toBe(true);
});
