/*
 * Runs live updates end to end in a simulated page: `openPage` stubs the bridge and `fetch`, whose
 * response is an event stream that the test writes to. An event sent with `tell` passes through
 * the stream reader to the listeners, and the keys it makes stale reach the recorded reloads after
 * the scheduler's 250 ms. `startLive` keeps one running instance per module, so the tests leave
 * its stop function to `afterEach`; otherwise the next start would return the old one.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import { guardWriter } from '../device/unsavedWork.ts';
import { cloudSessionSlot, signedInSession } from './cloudSession.svelte.ts';
import {
  isReconnectReady,
  isTold,
  liveDiagnostics,
  onLive,
  onRefresh,
  serverClock,
} from './hub.ts';
import { queueLiveInvalidation } from './invalidationQueue.ts';
import type { LiveEvent } from './liveEvents.ts';
import { startLive } from './startLive.ts';

const BRIDGE = { on: () => () => {}, invoke: () => Promise.resolve(signedInSession()) };
/**
 * Ten seconds ahead of the time at which the fake clock starts, which gives the server clock an
 * offset of 10000 ms.
 */
const READY = { tells: ['project.changed'], at: '2027-03-01T10:00:10Z' };

/** A signed-in page, and the streams that it asks the service for. */
function openPage() {
  const requests: (string | null)[] = [];
  // Each request replaces both functions, so they act on the newest connection.
  let send: (text: string) => void = () => {};
  let end: () => void = () => {};
  const fetch = vi.fn<typeof globalThis.fetch>((_, init) => {
    requests.push(new Headers(init?.headers).get('last-event-id'));
    const body = new ReadableStream<Uint8Array>({
      start(controller) {
        send = (text) => controller.enqueue(new TextEncoder().encode(text));
        end = () => controller.close();
      },
    });
    return Promise.resolve(
      new Response(body, { headers: { 'content-type': 'text/event-stream' } }),
    );
  });
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('window', { dovrane: BRIDGE, addEventListener: () => {} });
  // The stream connects only while the session is signed in, so without this no request would go
  // out.
  cloudSessionSlot.set(signedInSession());

  const reloaded: (LoadKey | 'all')[] = [];
  const reloads = {
    invalidate: async (key: LoadKey) => void reloaded.push(key),
    invalidateAll: async () => void reloaded.push('all'),
    isNavigating: () => false,
  };
  return {
    requests,
    reloads,
    reloaded,
    /** Lets the service tell something, and the page react. */
    async tell(event: string, fields: object = {}, id?: number) {
      send(
        `${id === undefined ? '' : `id: ${id}\n`}event: ${event}\ndata: ${JSON.stringify(fields)}\n\n`,
      );
      await vi.advanceTimersByTimeAsync(0);
    },
    async loseConnection() {
      end();
      // After a single attempt the reader waits 1000 * (1 + random) / 2, at least 500 and less
      // than 1000 ms, so this step also covers the new connection.
      await vi.advanceTimersByTimeAsync(1_000);
    },
  };
}

describe('live updates', () => {
  let stop = () => {};

  beforeEach(() => vi.useFakeTimers({ now: Date.parse('2027-03-01T10:00:00Z') }));
  afterEach(() => {
    // Stopping comes first, while the stubs and fake timers that the instance uses are still in
    // place.
    stop();
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('reach their listeners, and reload the pages that show what changed', async () => {
    const page = openPage();
    const heard: LiveEvent[] = [];
    const refreshed = vi.fn<() => void>();
    const stopListening = onLive(['thread.run', 'resync'], (event) => heard.push(event));
    onRefresh('app:projects', refreshed);
    // Queued before the start, this key is handed over when live updates begin and so heads the
    // first batch.
    queueLiveInvalidation(['app:start']);
    stop = startLive({ from: '41', reloads: page.reloads });
    // A second start joins the running instance: its `from` is ignored, and only one request goes
    // out.
    expect(startLive({ from: null, reloads: page.reloads })).toBe(stop);
    await vi.advanceTimersByTimeAsync(0);
    expect(page.requests).toEqual(['41']);

    await page.tell('live.ready', READY, 41);
    await page.tell('project.changed', {}, 42);
    await page.tell('thread.run', { threadId: 't1', runId: 'r1' }, 43);
    await page.tell('thread.run', { threadId: 't1' }, 44); // lacks its run
    await page.tell('something.new', {}, 45);
    await vi.advanceTimersByTimeAsync(250);
    expect(heard).toEqual([{ type: 'thread.run', threadId: 't1', runId: 'r1' }]);
    expect(page.reloaded).toEqual([
      'app:start',
      'app:projects',
      'app:runs:running',
      'app:thread:t1:details',
    ]);
    expect(refreshed).toHaveBeenCalledOnce();
    // The two frames that could not be read as events are counted, yet their ids still advance the
    // position, hence 45.
    expect(liveDiagnostics()).toMatchObject({
      reader: { state: 'open', lastId: '45' },
      ignored: { 'thread.run': 1, 'something.new': 1 },
    });

    // A resync reloads everything, and the `app:projects` listener runs again because settling
    // null stands for all keys.
    await page.tell('resync', {}, 46);
    await vi.advanceTimersByTimeAsync(250);
    expect(page.reloaded.at(-1)).toBe('all');
    expect(refreshed).toHaveBeenCalledTimes(2);
    stopListening();
    await page.tell('resync', {}, 47);
    expect(heard).toHaveLength(2);
  });

  it('know what the stream tells, what time it is there, and a reconnection, which saves what waits', async () => {
    const page = openPage();
    const reconnections: boolean[] = [];
    onLive('live.ready', (event) => reconnections.push(isReconnectReady(event)));
    stop = startLive({ from: null, reloads: page.reloads });
    await vi.advanceTimersByTimeAsync(0);
    await page.tell('live.ready', READY, 1);
    expect(isTold('project.changed')).toBe(true);
    expect(isTold('device.presence')).toBe(false);
    expect(serverClock.now(0)).toBe(10_000);
    await page.loseConnection();
    // Connecting again empties the list of told events until the next ready event names them.
    expect(isTold('project.changed')).toBe(false);
    const write = vi.fn<() => void>();
    const nothing = { wouldLose: () => true, failures: () => 3, lost: () => false };
    // Guarded after the first ready event, so that only the second one can cause the write.
    const stopGuarding = guardWriter({ ...nothing, missed: () => true, write });
    await page.tell('live.ready', READY, 1);
    expect(write).toHaveBeenCalledOnce();
    stopGuarding();
    expect(page.requests).toEqual([null, '1']);
    expect(reconnections.at(-1)).toBe(true);
  });

  it('read again what failed before the service could first be reached', async () => {
    const page = openPage();
    // On a page that has just been opened, nothing has been heard yet.
    vi.resetModules();
    const session = await import('./cloudSession.svelte.ts');
    // The reset gives the new modules their own session slot, so the one that `openPage` filled
    // does not count here.
    session.cloudSessionSlot.set(signedInSession());
    const fresh = await import('./startLive.ts');
    // The first attempt fails without opening a stream; the second is connection 2, and a count
    // above 1 makes even a first ready event reload everything.
    vi.mocked(fetch).mockRejectedValueOnce(new TypeError('Failed to fetch'));
    stop = fresh.startLive({ from: '41', reloads: page.reloads });
    await vi.advanceTimersByTimeAsync(1_000);
    await page.tell('live.ready', READY, 41);
    await vi.advanceTimersByTimeAsync(250);
    expect(page.reloaded).toEqual(['all']);
  });

  it('go on when one listener fails', async () => {
    const page = openPage();
    const log = vi.spyOn(console, 'error').mockReturnValue();
    const heard = vi.fn<() => void>();
    // This failure must end in the log and not keep the event from the listener added next.
    onLive('thread.menu', () => {
      throw new Error('broken');
    });
    onLive('thread.menu', heard);
    stop = startLive({ from: null, reloads: page.reloads });
    await vi.advanceTimersByTimeAsync(0);
    await page.tell('thread.menu');
    expect(heard).toHaveBeenCalledOnce();
    expect(log).toHaveBeenCalledWith('[live] listener failed', expect.any(Error));
  });

  it('do not start without a bridge, and keep what was queued', async () => {
    const page = openPage();
    vi.stubGlobal('window', {});
    // Without a bridge the start returns a stop that does nothing, and calling it must leave the
    // queue able to take keys.
    startLive({ from: null, reloads: page.reloads })();
    queueLiveInvalidation(['app:late']);
    await vi.advanceTimersByTimeAsync(2_000);
    expect(page.requests).toEqual([]);
    vi.stubGlobal('window', { dovrane: BRIDGE, addEventListener: () => {} });
    stop = startLive({ from: null, reloads: page.reloads });
    await vi.advanceTimersByTimeAsync(250);
    expect(page.reloaded).toEqual(['app:late']);
  });
});
