import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import {
  proposalsIn,
  propose,
  removeProposal,
} from '@dovrane/engines/lessons/together/proposals.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { suggestionsRoomOf } from '#lib/bridge/wire/roomFrames.ts';
import { BotRoom } from '#lib/collab/botRoom.ts';
import { RoomSocket } from '#lib/collab/roomSocket.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import { signIn, startTestService } from '../../testService.ts';
import { keptJson } from '../beginLesson.ts';

startTogether();

const ends: (() => unknown)[] = [];
afterEach(async () => {
  for (const end of ends.splice(0).toReversed()) await end();
});

it('brings suggestions to those who may write, lets nobody else read them, and keeps their authors out of the lesson', async () => {
  const running = await startTestService();
  ends.push(running.stop);
  const { service, address } = running;
  const ada = await signIn(running);
  const { id } = makeArtifact(service, {
    ownerId: ada.accountId,
    kind: 'dvf',
    title: 'Bees',
    files: [keptJson(service, LESSON_FILE, { sections: [{ id: 's1', blocks: [] }] })],
    metadata: { primaryFile: LESSON_FILE },
  });
  const enter = async (email: string, permission: string, doc = suggestionsRoomOf(id)) => {
    const person = await signIn(running, email);
    const place = { targetType: 'artifact', targetId: id, docTitle: '' };
    if (permission) await ada.json('POST', '/v1/access/invites', { ...place, email, permission });
    const ticket = async () =>
      String(Object(await person.json('GET', `/v1/artifact/${id}/sync-token`)).ticket);
    const room = new BotRoom(
      new FlowCrdt(),
      (handlers) =>
        new RoomSocket(`${address.replace('http', 'ws')}/rooms`, doc, handlers, ticket, {
          wsCtor: WebSocket as never,
        }),
    );
    ends.push(() => room.close());
    return { room, person };
  };
  const wish = { from: 'b1 -', to: 'b1 -', gone: '', put: 'Old ' };
  const { room: bob, person } = await enter('bob@example.com', 'suggester');
  const author = { author: 'Bob', authorId: person.accountId, kind: '' } as const;
  // Also before the room has answered.
  propose(bob.held, wish, author);
  const { room: owner } = await enter('ada@example.org', '');
  await vi.waitFor(() => expect(proposalsIn(owner.held)).toMatchObject([wish]));
  propose(owner.held, { ...wish, put: 'Young ' }, { ...author, authorId: ada.accountId });
  await vi.waitFor(() => expect(proposalsIn(bob.held)).toHaveLength(2));

  // Who may suggest takes back what is theirs, and nothing else.
  const [own, adas] = proposalsIn(bob.held).map(({ id: proposalId }) => proposalId);
  removeProposal(bob.held, own ?? '');
  await vi.waitFor(() => expect(proposalsIn(owner.held)).toHaveLength(1));
  removeProposal(bob.held, adas ?? '');
  await vi.waitFor(() => expect(bob.refusal).toBeTruthy());
  expect(proposalsIn(owner.held)).toMatchObject([{ put: 'Young ' }]);

  const { room: eve } = await enter('eve@example.com', 'commenter');
  await vi.waitFor(() => expect(eve.refusal).toBe('refused-unknown'));
  expect(proposalsIn(eve.held)).toEqual([]);

  const found = reachable(service, person.accountId, id);
  if (!found) throw new Error('Bob may read it');
  const end = vi.fn();
  const visit = enterRoom(service, found, { page: 'bob', tell() {}, end });
  visit?.piece(1, bob.held.exportUpdatesFrom(new Uint8Array([0])));
  expect(end).toHaveBeenCalledWith(4403, 'doc-forbidden');
});
