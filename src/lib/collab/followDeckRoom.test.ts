import { expect, it, vi } from 'vitest';
import { followDeckRoom } from './followDeckRoom.ts';

/** Somebody in room "a", and what the service answers when it is asked. */
function follow({ following = true } = {}) {
  const service = { doc: 'a' as string | undefined, asked: 0 };
  const onMove = vi.fn();
  const onStill = vi.fn();
  const follower = followDeckRoom({
    initial: { doc: 'a', roomEpoch: 1 },
    following: () => following,
    ask: async () => {
      const { doc } = service;
      return { ticket: `ticket ${(service.asked += 1)}`, ...(doc && { doc }), roomEpoch: 2 };
    },
    onMove,
    onStill,
  });
  return { service, follower, onMove, onStill };
}

it('goes along to another room, once, with the ticket that told of it', async () => {
  const { service, follower, onMove, onStill } = follow();
  const before = follower.provider('a');
  expect(await before()).toBe('ticket 1');
  service.doc = 'b';
  expect(await before()).toBeNull();
  expect(await follower.recheck()).toBe(true);
  expect(onMove.mock.calls).toEqual([[{ doc: 'b', roomEpoch: 2 }]]);

  follower.moved({ doc: 'b', roomEpoch: 2 });
  const now = follower.provider('b');
  expect([await now(), await before()]).toEqual(['ticket 2', null]);
  // It was asked again on the way, and there is no further move.
  await vi.waitFor(() => expect(onStill).toHaveBeenCalledOnce());
  expect(await now()).toBe('ticket 4');
});

it.each([
  ['the service names no other', undefined, true],
  ['it is the same', 'a', true],
  ['nobody follows', 'b', false],
])('stays when %s', async (_, doc, following) => {
  const { service, follower, onMove } = follow({ following });
  service.doc = doc;
  expect(await follower.recheck()).toBe(false);
  expect([follower.room.doc, onMove.mock.calls]).toEqual(['a', []]);
});

it('hands out no ticket for a room that was left while it was asked for', async () => {
  const { follower } = follow();
  const late = follower.provider('a')();
  follower.moved({ doc: 'b' });
  expect(await late).toBeNull();
});
