import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { relayRoad, type Road } from './relayRoad.ts';
import { TICKET_REFUSED } from './ticketBroker.ts';

/** The relay lets nobody in, and says why at once. */
class ClosedSocket extends EventTarget {
  static opened: string[] = [];
  constructor(address: string) {
    super();
    ClosedSocket.opened.push(address);
    const end = Object.assign(new Event('close'), { code: 4400, reason: 'room-too-old' });
    queueMicrotask(() => this.dispatchEvent(end));
  }
  close() {}
}

beforeAll(startTogether);
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', ClosedSocket);
  ClosedSocket.opened = [];
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const grant = { ticket: 't', wsBase: 'ws://relay', canWrite: true, canComment: true };

function walk(ask: () => Promise<typeof grant | typeof TICKET_REFUSED | null>) {
  const entered: Road[] = [];
  const giveUp = vi.fn();
  const guide = relayRoad('a', { ask, tabs: 'tabs' })({
    enter(road) {
      entered.push(road);
      if (!road.isRelay) return;
      const told = { onUpdate() {}, onGaveUp: (reason: string) => guide?.refused(reason) };
      road.transport(told);
    },
    giveUp,
  });
  return { entered, giveUp, guide };
}

it('follows a room that begins anew, and tries three times more before it gives up', async () => {
  const ask = vi.fn(async () => ({ ...grant, doc: 'a-2', roomEpoch: 2 }));
  ask.mockResolvedValueOnce({ ...grant, doc: 'a', roomEpoch: 1 });
  const { entered, giveUp } = walk(ask);
  await vi.advanceTimersByTimeAsync(0);
  expect(entered.map(({ doc, grant }) => [doc, grant?.roomEpoch])).toEqual([
    ['a', 1],
    ['a-2', 2],
  ]);
  expect(ClosedSocket.opened).toEqual(['ws://relay/a', 'ws://relay/a-2']);
  await vi.advanceTimersByTimeAsync(39_000);
  expect(giveUp).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  expect(giveUp.mock.calls).toEqual([['room-too-old']]);
  expect(ClosedSocket.opened).toHaveLength(5);
});

it('lets the tabs of the browser meet while no relay lets them in', async () => {
  const answers = [null, null, grant];
  const { entered, guide } = walk(async () => answers.shift() ?? null);
  await vi.advanceTimersByTimeAsync(6000);
  expect(entered.map(({ isRelay }) => isRelay)).toEqual([false, true, false]);
  guide?.close();
});
