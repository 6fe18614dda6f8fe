import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { leaveFor, openPresence } from './presence.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('people see who is here by their own clock, and nobody who has left', () => {
  const sent: Uint8Array[] = [];
  const read = (state: unknown) => (typeof state === 'string' ? state : undefined);
  const ada = openPresence({ peer: 1n, send: (bytes) => sent.push(bytes), read });
  // This machine's clock is an hour behind.
  const now = () => Date.now() - 3_600_000;
  const bo = openPresence({ peer: 2n, send: () => undefined, read, now });
  const seen = () => [...bo.others().values()];
  const hear = () => sent.splice(0).forEach(bo.take);

  ada.set('here');
  ada.set('there');
  sent.reverse();
  hear();
  expect(seen(), 'what comes late is old').toEqual(['there']);
  vi.advanceTimersByTime(600_000);
  expect(seen(), 'the connection is silent').toEqual([]);
  hear();
  expect(seen(), 'it was only slow').toEqual(['there']);

  ada.set('back');
  const last = sent.at(-1) ?? new Uint8Array();
  hear();
  bo.take(leaveFor(last) ?? new Uint8Array());
  bo.take(last);
  expect(seen(), 'the relay has taken leave for a lost page').toEqual([]);
  ada.announce();
  hear();
  expect(seen()).toEqual(['back']);
  const again = sent.concat(last);
  bo.forgetOthers();
  expect(seen(), 'the connection is new').toEqual([]);
  again.forEach(bo.take);
  expect(seen()).toEqual(['back']);
  ada.close();
  hear();
  expect(seen()).toEqual([]);
  expect(bo.take(new Uint8Array(3))).toBe(false);
  bo.close();
});
