import type { LiveEvent, LiveEventOf, LiveEventType } from './liveEvents.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import type { ReaderStats } from './reader.ts';
import { ServerClock } from './serverClock.ts';

type Listener = (event: LiveEvent) => void;

const listeners = new Map<LiveEventType, Set<Listener>>();
const refreshListeners = new Map<LoadKey, Set<() => void>>();
const ignored = new Map<string, number>();
let told = new Set<string>();
let readyCount = 0;
let readerStats: (() => ReaderStats) | null = null;

/** The service's time, set by every `live.ready`. */
export const serverClock = new ServerClock();

/** Listens to one type of live event or to several; gives the unsubscribe. */
export function onLive<Type extends LiveEventType>(
  types: Type | readonly Type[],
  callback: (event: LiveEventOf<Type>) => void,
): () => void {
  const wanted: readonly Type[] = typeof types === 'string' ? [types] : types;
  const listener: Listener = (event) => {
    if (isOneOf(event, wanted)) callback(event);
  };
  for (const type of wanted) add(listeners, type, listener);
  return () => {
    for (const type of wanted) listeners.get(type)?.delete(listener);
  };
}

export function dispatchLive(event: LiveEvent): void {
  if (event.type === 'live.ready') readyCount += 1;
  for (const listener of Array.from(listeners.get(event.type) ?? [])) {
    attempt(() => listener(event), '[live] listener failed');
  }
}

/** Whether the event says that a lost connection is back, and not that the page has just begun. */
export function isReconnectReady(event: LiveEvent): boolean {
  return event.type === 'live.ready' && readyCount > 1;
}

export function setTells(types: readonly string[]): void {
  told = new Set(types);
}

/** Whether the stream tells this type at the moment, so that nobody needs to ask for it. */
export function isTold(type: LiveEventType): boolean {
  return told.has(type);
}

/** Calls after the page loads of a key were run again; gives the unsubscribe. */
export function onRefresh(key: LoadKey, callback: () => void): () => void {
  // Each subscription stands for itself, also when one callback is given twice.
  const listener = () => callback();
  add(refreshListeners, key, listener);
  return () => refreshListeners.get(key)?.delete(listener);
}

/** Tells the refresh listeners of a key, or all of them for null. */
export function runRefresh(key: LoadKey | null): void {
  const concerned =
    key === null ? [...refreshListeners.values()] : [refreshListeners.get(key) ?? []];
  for (const listener of concerned.flatMap((each) => Array.from(each))) {
    attempt(listener, '[live] refresh listener failed');
  }
}

export function countIgnoredFrame(event: string): void {
  ignored.set(event, (ignored.get(event) ?? 0) + 1);
}

export function setReaderStats(stats: (() => ReaderStats) | null): void {
  readerStats = stats;
}

/** For looking into a page whose live updates seem to be missing. */
export function liveDiagnostics(): {
  reader: ReaderStats | null;
  ignored: Record<string, number>;
} {
  return { reader: readerStats?.() ?? null, ignored: Object.fromEntries(ignored) };
}

function isOneOf<Type extends LiveEventType>(
  event: LiveEvent,
  types: readonly Type[],
): event is LiveEventOf<Type> {
  return types.some((type) => type === event.type);
}

function add<Key, Value>(sets: Map<Key, Set<Value>>, key: Key, value: Value): void {
  const set = sets.get(key) ?? new Set();
  sets.set(key, set.add(value));
}

/** One listener's fault must not keep the others from hearing the event. */
function attempt(act: () => void, failure: string): void {
  try {
    act();
  } catch (error) {
    console.error(failure, error);
  }
}
