import { expect, it, vi } from 'vitest';
import { createCopyHold, relayCopyView, sendUpdatePieces } from './relayCopies.ts';

/** Copies and versions are one byte: how many changes there are. */
function holdOver(local: number) {
  const state = { local, durable: true };
  const told: unknown[] = [];
  let late = () => {};
  const hold = createCopyHold({
    copies: relayCopyView({
      copyIsLight: () => true,
      copyVersion: (copy) => copy,
      copyHolds: ([has = 0], [wanted = 0]) => has >= wanted,
    }),
    adopt: ([copy]) => told.push(`adopted ${copy}`),
    localVersion: () => new Uint8Array([state.local]),
    durable: () => state.durable,
    onHeld: (held) => told.push(held),
    wait: (_, act) => {
      late = act;
      return () => (late = () => {});
    },
    resend: ([since]) => told.push(`resent since ${since}`),
  });
  const offer = (has: number) => hold.offer(new Uint8Array([has]));
  return { hold, state, told, offer, wait: () => late() };
}

it('takes over a copy that has everything, at once', () => {
  const { told, offer } = holdOver(3);
  offer(3);
  expect(told).toEqual(['adopted 3', null]);
});

it('holds a copy until the relay has stored what it lacks', () => {
  const { hold, state, told, offer, wait } = holdOver(3);
  offer(1);
  hold.recheck();
  wait();
  expect(told).toEqual(['resent since 1', 'updating', 'unsent']);
  state.durable = false;
  offer(3);
  expect(told).toHaveLength(3);
  state.durable = true;
  hold.recheck();
  expect(told.slice(3)).toEqual(['adopted 3', null]);
  hold.take();
  expect(told).toHaveLength(5);
});

it('sends everything to somebody who has nothing, and no empty piece', () => {
  const send = vi.fn();
  const exportSince = vi.fn(() => [new Uint8Array(), new Uint8Array([7])]);
  sendUpdatePieces(null, exportSince, send);
  expect(exportSince).toHaveBeenCalledWith(new Uint8Array([0]));
  expect(send.mock.calls).toEqual([[new Uint8Array([7])]]);
});
