import { request } from 'node:http';
import { Readable } from 'node:stream';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { MEGABYTE } from './body.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

test.each([
  { host: 'localhost:80', status: 200 },
  { host: '127.0.0.1', status: 200 },
  { host: 'dovrane.example', status: 403 },
  { host: 'localhost.evil.example', status: 403 },
])('the host $host is answered with $status', async ({ host, status }) => {
  const answered = await new Promise((resolve) => {
    const headers = { host, cookie: ada.cookie };
    request(`${service.address}/v1/session`, { headers }, (answer) => {
      answer.resume();
      resolve(answer.statusCode);
    }).end();
  });
  expect(answered).toBe(status);
});

test('only pages of the service itself may write', async () => {
  const create = (headers: HeadersInit) => ada.send('POST', '/v1/threads', {}, headers);
  expect((await create({ origin: service.address })).status).toBe(201);
  expect((await create({ origin: 'http://localhost:3000' })).status).toBe(403);
  expect((await create({ origin: 'null' })).status).toBe(403);
  expect((await create({ 'sec-fetch-site': 'same-site' })).status).toBe(403);
});

test('sockets of foreign pages are refused; a refused own one learns why by its close code', async () => {
  const open = (origin: string, cookie: string) =>
    new Promise((resolve) => {
      const address = `${service.address.replace('http', 'ws')}/v1/events`;
      const socket = new WebSocket(address, { headers: { origin, cookie } });
      socket.on('unexpected-response', (_, answer) => resolve(answer.statusCode));
      socket.on('message', () => {
        resolve('open');
        socket.close();
      });
      socket.on('close', resolve);
    });
  expect(await open(service.address, ada.cookie)).toBe('open');
  expect(await open('http://localhost:3000', ada.cookie)).toBe(403);
  expect(await open(service.address, 'dovrane_session=old')).toBe(4401);
});

test.each(['/auth/connections/microsoft', '/native/sign-in'])(
  '%s reads no body without end',
  async (path) => {
    const MOST = 100;
    let sent = 0;
    const body = function* () {
      for (; sent < MOST; sent += 1) yield Buffer.alloc(MEGABYTE);
    };
    const status = await new Promise((resolve) => {
      const sending = request(service.address + path, { method: 'POST' }, (answer) => {
        answer.resume();
        resolve(answer.statusCode);
      });
      // The connection is closed before everything was sent.
      sending.on('error', () => {});
      Readable.from(body()).pipe(sending);
    });
    expect(status).toBe(413);
    expect(sent).toBeLessThan(MOST);
  },
);

test('every answer carries the security headers', async () => {
  for (const path of ['/', '/v1/session', '/v1/nothing', '/native/sign-in']) {
    const { headers } = await ada.send('GET', path);
    const policy = headers.get('content-security-policy') ?? '';
    expect(policy).toContain("default-src 'self'");
    expect(policy).toContain("frame-ancestors 'self'");
    expect(policy).not.toMatch(/script-src[^;]*unsafe-inline/);
    expect(policy).toContain(
      'blob: https://www.youtube.com https://www.youtube-nocookie.com https://player.vimeo.com;',
    );
    // Only free pictures and the players of films come from elsewhere.
    expect(policy.replaceAll(/(?:img|connect|frame)-src[^;]*/g, '')).not.toMatch(/https?:/);
    expect(headers.get('x-content-type-options')).toBe('nosniff');
  }
});
