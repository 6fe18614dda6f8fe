import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createDeckLiveSync } from './deckLiveSync.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const bytes = (...numbers: number[]) => new Uint8Array(numbers);

/** A host whose editor notes what it is given, and what the others are sent. */
function openHost({ isOpen = true, identity = true, heartbeatMs = 1000 } = {}) {
  const log: string[] = [];
  const state = { isOpen, runs: '[]', status: 'changed' as 'changed' | 'unchanged' | 'refused' };
  const live = {
    applyCollabOps(updates: Uint8Array | readonly Uint8Array[], lands = () => false) {
      const isLanding = state.status === 'changed' && lands();
      log.push(`merge ${[updates].flat().join('|')}${isLanding ? ' and hold' : ''}`);
      return state.status;
    },
    applyPresence: (message: Uint8Array) => log.push(`meet ${message}`) > 0,
    collabDelta: () => [bytes(1), bytes(2)],
    collabVersion: () => bytes(9),
    openRunsJson: () => state.runs,
    peers: () => [],
    presenceState: () => bytes(7),
    publishPresence: () => bytes(5),
    redraw: () => void log.push('redraw'),
    releaseRun: () => void log.push('land'),
  };
  const tell = (what: string) => (told: unknown) => void log.push(`${what} ${told}`);
  const sync = createDeckLiveSync({
    live: () => (state.isOpen ? live : undefined),
    syncUi: () => void log.push('look'),
    identity: () => (identity ? {} : undefined),
    onPresence: () => tell('presence'),
    onOps: () => tell('ops'),
    onSyncRequest: () => tell('ask'),
    setPeers: () => {},
    onImportRefused: () => tell('refused'),
    onChange: () => tell('remote'),
    heartbeatMs: () => heartbeatMs,
  });
  return { sync, state, hear: () => log.splice(0) };
}

it('keeps what comes before there is an editor, changes first', () => {
  const { sync, state, hear } = openHost({ isOpen: false });
  sync.receivePresence(bytes(3));
  sync.receiveOps(bytes(1));
  sync.receiveOps(bytes(2));
  sync.publish();
  expect(hear()).toEqual([]);
  state.isOpen = true;
  sync.replay();
  const each = ['look', 'remote true'];
  expect(hear()).toEqual(['merge 1', ...each, 'merge 2', ...each, 'meet 3', 'presence 7']);
  sync.replay();
  expect(hear()).toEqual([]);
});

it('tells changes piece by piece, and of a person only when that is known', () => {
  const { sync, hear } = openHost();
  sync.publish();
  expect(hear()).toEqual(['presence 5', 'ops 1', 'ops 2']);
  const nobody = openHost({ identity: false });
  nobody.sync.publish();
  expect(nobody.hear()).toEqual(['ops 1', 'ops 2']);
});

it('leaves the controls alone while an agent writes, until it is silent', () => {
  const { sync, state, hear } = openHost();
  state.runs = JSON.stringify([{ t: Date.now() }]);
  sync.receiveOps(bytes(1));
  sync.receiveOps(bytes(2));
  expect(hear()).toEqual([
    'merge 1 and hold',
    'look',
    'remote true',
    'merge 2 and hold',
    'remote true',
  ]);
  vi.advanceTimersByTime(10_000);
  expect(hear()).toEqual(['land', 'look']);
  state.status = 'refused';
  sync.receiveOps(bytes(3));
  expect(hear()).toEqual(['merge 3', 'refused refused']);
});

it('has a heartbeat, if it is wanted', () => {
  const { sync, hear } = openHost();
  const stop = sync.startHeartbeat();
  vi.advanceTimersByTime(1000);
  expect(hear()).toEqual(['redraw', 'presence 5', 'ask 9']);
  stop();
  openHost({ heartbeatMs: 0 }).sync.startHeartbeat();
  expect(vi.getTimerCount()).toBe(0);
});
