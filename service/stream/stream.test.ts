import { once } from 'node:events';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import type { StreamedSession } from '#lib/artifacts/channels.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { forgetSessions, openSession } from './sessions.ts';
import { followTurning } from './turning.ts';
import { readViews } from './views.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bob: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  bob = await signIn(running, 'bob@example.org');
});
afterAll(() => running.stop());

const open = (threadId = 'thread') => openSession(running.service, ada.accountId, threadId);
const read = (person: Person, id: string) => person.send('GET', `/v1/unreal/${id}`);

it('shows a scene to whom it was opened for, until it ends or its conversation goes', async () => {
  const id = open();
  expect(await (await read(ada, id)).json()).toMatchObject({ state: 'ready' });
  expect((await read(bob, id)).status).toBe(404);
  forgetSessions(running.service, ada.accountId, 'another');
  expect((await read(ada, id)).status).toBe(200);
  forgetSessions(running.service, ada.accountId, 'thread');
  expect((await read(ada, id)).status).toBe(404);
});

it('offers its pictures to a page that asks for them, and to nobody else', async () => {
  const { signalling } = (await (await read(ada, open())).json()) as StreamedSession;
  const socket = new WebSocket(signalling, { headers: { cookie: ada.cookie } });
  const heard: { type: string; sdp?: string }[] = [];
  socket.on('message', (data: Buffer) => heard.push(JSON.parse(data.toString())));
  await once(socket, 'open');
  for (const message of ['no JSON', '{"type":"listStreamers"}', '{"type":"subscribe"}']) {
    socket.send(message);
  }
  while (heard.length < 3) await once(socket, 'message');
  expect(heard.map(({ type }) => type)).toEqual(['config', 'streamerList', 'offer']);
  expect(heard[2]?.sdp).toMatch(/ 127\.0\.0\.1 \d+ typ host[^]*VP8/);
  socket.close();

  const stranger = new WebSocket(signalling, { headers: { cookie: bob.cookie } });
  expect((await once(stranger, 'close'))[0]).toBe(4404);
});

it('turns by what is held, touched and pressed', () => {
  const turned = followTurning(0.1);
  const message = (type: number, size: number, write: (bytes: Buffer) => unknown = () => {}) => {
    const bytes = Buffer.alloc(size);
    write(bytes);
    bytes[0] = type;
    return turned(bytes);
  };
  const move = (by: number) => message(74, 9, (bytes) => bytes.writeInt16LE(by, 5));
  const touch = (type: number, x: number, valid = 1) =>
    message(type, 9, (bytes) => {
      bytes.writeUInt16LE(x, 2);
      bytes[8] = valid;
    });

  expect(move(16_384)).toBe(0);
  message(72, 6);
  expect(move(16_384)).toBe(-0.125);
  message(73, 6);
  expect(move(16_384)).toBe(0);

  touch(80, 32_768);
  expect(touch(82, 16_384)).toBe(0.125);
  expect(touch(82, 65_535, 0)).toBe(0);

  expect([37, 39, 65].map((key) => message(60, 3, (bytes) => (bytes[1] = key)))).toEqual([
    -0.1, 0.1, 0,
  ]);
  expect([message(74, 1), message(82, 1)]).toEqual([0, 0]);
});

it('has a whole picture for every step round the scene', () => {
  const views = readViews();
  expect(views).toHaveLength(72);
  // The first bit of a frame says whether it needs another one.
  expect(views.every(([first = 1]) => (first & 1) === 0)).toBe(true);
});
