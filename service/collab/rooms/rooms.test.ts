import { rmSync } from 'node:fs';
import { afterEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openSeats } from '@dovrane/engines/together/table.ts';
import { presenceColorOf } from '#lib/bridge/wire/personColour.ts';
import { LARGEST_PRESENCE } from '#lib/bridge/wire/roomFrames.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { RoomSocket } from '#lib/collab/roomSocket.ts';
import type { RunningService } from '../../startService.ts';
import { dataOfKilled, startTestService } from '../../testService.ts';
import { sitDown as openPage } from '../testPage.ts';

startTogether();
let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

async function started(options: Parameters<typeof startTestService>[0] = {}) {
  const running = await startTestService(options);
  stops.push(running.stop);
  return running;
}

async function sitDown(running: RunningService, page?: { email?: string; known?: string }) {
  const opened = await openPage(running, RoomSocket, page);
  stops.push(opened.close);
  return opened;
}

it('brings together what people write, also what they wrote before and without a connection', async () => {
  const running = await started();
  const ada = await sitDown(running);
  const bob = await sitDown(running, { email: 'bob@example.org' });
  await vi.waitFor(() =>
    expect([ada.text(), bob.text()]).toEqual(Array(2).fill(expect.stringContaining('garden'))),
  );
  ada.write('A');
  await vi.waitFor(() => expect(bob.text()).toMatch(/^A/));
  expect(ada.socket.storedAll()).toBe(true);

  await ada.person.send('POST', '/test/streams/end', { path: '/rooms/*' });
  ada.write('offline ');
  bob.write('meanwhile ');
  await vi.waitFor(() => expect(ada.text()).toBe(bob.text()));
  expect(ada.text()).toMatch(/offline/);
  expect(ada.text()).toMatch(/meanwhile/);
});

it('keeps what it said was stored, however the service ended', async () => {
  const running = await started();
  const ada = await sitDown(running);
  await vi.waitFor(() => expect(ada.text()).toBeDefined());
  ada.write('Kept ');
  await vi.waitFor(() => expect(ada.socket.storedAll()).toBe(true));
  const data = dataOfKilled(running);
  stops.push(() => rmSync(data, { recursive: true }));
  const bob = await sitDown(await started({ data }), { email: 'bob@example.org' });
  await vi.waitFor(() => expect(bob.text()).toMatch(/^Kept /));
});

it('writes the words of a page that grew from other content into the room’s own', async () => {
  const running = await started();
  const ada = await sitDown(running, { known: '# Another garden' });
  ada.write('Peas, ');
  await vi.waitFor(() => expect(ada.told).toEqual(['adopt']));
  const bob = await sitDown(running, { email: 'bob@example.org' });
  await vi.waitFor(() => expect(bob.text()).toMatch(/Peas, /));
  expect(bob.text()).toBe(ada.text());
  expect(bob.text()?.match(/garden/g)).toHaveLength(1);
});

it('shows people under their own names, and lets nobody else say that they left', async () => {
  const running = await started();
  const ada = await sitDown(running);
  const bob = await sitDown(running, { email: 'bob@example.org' });
  const eve = await sitDown(running, { email: 'eve@example.org' });
  await vi.waitFor(() => [ada, bob, eve].forEach(({ told }) => expect(told).toEqual(['adopt'])));
  const namesFor = ({ seats }: typeof ada) =>
    [...seats.others().values()].map(({ name }) => name).toSorted();
  const me = { name: 'Somebody', color: '#000000' };
  ada.seats.set(me);
  await vi.waitFor(() => expect(namesFor(eve)).toEqual(['Ada']));
  const [number = 0n] = eve.seats.others().keys();

  const asAda = openSeats({ peer: number, send: (bytes) => eve.socket.sendAwareness(bytes) });
  asAda.set(me);
  asAda.close();
  eve.seats.set({ ...me, name: 'x'.repeat(LARGEST_PRESENCE) });
  eve.seats.set({ ...me, name: 'Ada', kind: 'agent' });
  await vi.waitFor(() => expect(namesFor(bob)).toEqual(['Ada', 'Eve']));
  expect([...ada.seats.others().values()]).toEqual([
    { name: 'Eve', color: presenceColorOf('Eve'), id: eve.person.accountId },
  ]);
  expect(ada.seen).toHaveLength(1);
  eve.close();
  await vi.waitFor(() => expect(namesFor(bob)).toEqual(['Ada']));
});

it('lets nobody in twice with a ticket, and nobody stay who has signed out', async () => {
  const running = await started();
  const ada = await sitDown(running);
  await vi.waitFor(() => expect(ada.told).toEqual(['adopt']));
  const address = running.address.replace('http', 'ws') + `/rooms/${SHARED_TABLE.id}`;
  const path = `/v1/artifact/${SHARED_TABLE.id}/sync-token`;
  const { ticket } = (await ada.person.json('GET', path)) as { ticket: string };
  const closeOf = (socket: WebSocket) =>
    new Promise((resolve) => void socket.once('close', (code) => resolve(code)));
  const first = new WebSocket(address, ['dovrane.room', ticket]);
  await new Promise((resolve) => void first.once('open', resolve));
  expect(await closeOf(new WebSocket(address, ['dovrane.room', ticket]))).toBe(4401);
  const left = closeOf(first);
  await ada.person.send('POST', '/auth/logout');
  expect(await left).toBe(4401);
});
