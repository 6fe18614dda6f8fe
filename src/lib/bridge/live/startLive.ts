import { isDesktop } from '#lib/core/platform.ts';
import { ensureCloudSessionBus, getCloudSession } from './cloudSession.svelte.ts';
import type { Bridge } from '../access/bridge.ts';
import { rewriteMissed } from '../device/unsavedWork.ts';
import { getBridge, hasBridge } from '../access/getBridge.ts';
import {
  countIgnoredFrame,
  dispatchLive,
  isReconnectReady,
  liveDiagnostics,
  runRefresh,
  serverClock,
  setReaderStats,
  setTells,
} from './hub.ts';
import { startInvalidationQueue } from './invalidationQueue.ts';
import { liveEventOfFrame, readLiveEvent, staleKeysOf, type LiveEvent } from './liveEvents.ts';
import { openLiveStream, UNMARKED_WARNING } from './liveStream.ts';
import { createInvalidationScheduler, type PageReloads } from './scheduler.ts';

export interface LiveOptions {
  /** The event that the page's first reads have seen already: nothing between them is lost. */
  from: string | null;
  /** How page loads are run again: `pageReloads`, which tests replace. */
  reloads: PageReloads;
}

/** Takes an event; `connections` are the attempts that it took to hear of anything, this one included. */
type Receive = (event: LiveEvent, connections: number) => void;

let stopLive: (() => void) | undefined;

/** Keeps the page up to date with what happens elsewhere, until the returned stop is called. */
export function startLive({ from, reloads }: LiveOptions): () => void {
  if (!hasBridge()) return () => {};
  if (stopLive) return stopLive;
  const bridge = getBridge();

  const scheduler = createInvalidationScheduler({ ...reloads, settled: runRefresh });
  const stopQueue = startInvalidationQueue(scheduler);
  const receive: Receive = (event, connections) => {
    if (event.type === 'live.ready') {
      setTells(event.tells);
      serverClock.observe(event.at, Date.now());
      rewriteMissed();
    }
    dispatchLive(event);
    // What the service did not answer while it was out of reach is read again.
    const isBack = event.type === 'live.ready' && (connections > 1 || isReconnectReady(event));
    scheduler.add(isBack ? 'all' : staleKeysOf(event));
  };
  const stopSource = isDesktop ? followHost(bridge, receive) : followService(bridge, from, receive);

  const stop = () => {
    if (stopLive !== stop) return;
    stopLive = undefined;
    scheduler.dispose();
    stopSource();
    stopQueue();
  };
  stopLive = stop;
  return stop;
}

function followService(bridge: Bridge, from: string | null, receive: Receive): () => void {
  ensureCloudSessionBus();
  const stream = openLiveStream({
    ready: () => getCloudSession().signedIn,
    device: () => getCloudSession().deviceId || null,
    from,
    onState(state) {
      if (state === 'connecting') setTells([]);
    },
    onUnmarked: () => console.warn(UNMARKED_WARNING),
    onFrame(frame) {
      const event = liveEventOfFrame(frame);
      if (event) receive(event, stream.reader.stats().connections);
      else countIgnoredFrame(frame.event);
    },
  });
  setReaderStats(() => stream.reader.stats());
  Object.assign(globalThis, { __dovraneLive: liveDiagnostics });
  const unsubscribe = bridge.on('cloud-session:status', stream.retry);
  return () => {
    unsubscribe();
    stream.stop();
    setReaderStats(null);
  };
}

/** The desktop shell keeps the stream itself and hands its events on. */
function followHost(bridge: Bridge, receive: Receive): () => void {
  return bridge.on('live:event', (payload) => {
    const event = readLiveEvent(payload);
    if (event) receive(event, 1);
  });
}
