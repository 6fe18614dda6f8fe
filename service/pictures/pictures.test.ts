import { createServer, type Server } from 'node:https';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { signIn, startTestService } from '../testService.ts';
import { openMedia } from './openMedia.ts';
import { fetchPicture } from './fetchPicture.ts';
import { isPublicAddress } from '../common/publicAddress.ts';

/** Both sides do without a certificate. */
const tls = { ciphers: 'AECDH-AES256-SHA:@SECLEVEL=0', maxVersion: 'TLSv1.2' } as const;
/** This machine answers at all of 127.x: here, one of its addresses is the web. */
const connection = {
  isPublic: (address: string) => address === '127.0.0.1',
  tls: { ...tls, rejectUnauthorized: false },
};

let server: Server;
let port: number;
const asked: string[] = [];

beforeAll(async () => {
  server = createServer(tls, ({ url = '', headers }, answer) => {
    asked.push(`${headers.host}${url}`);
    const [, to] = /^\/to\/(.*)/.exec(url) ?? [];
    if (to) answer.writeHead(302, { location: to });
    else if (url === '/stops.webm') {
      answer.writeHead(200, { 'content-type': 'video/webm' });
      answer.write('film');
      return;
    } else if (url === '/endless')
      answer.writeHead(200, { 'content-type': 'audio/mpeg', 'content-length': `${2 ** 28}` });
    else if (url === '/a.vtt') answer.writeHead(200, { 'content-type': 'text/vtt;charset=utf-8' });
    else if (url === '/page') answer.writeHead(200, { 'content-type': 'text/html' });
    else answer.writeHead(200, { 'content-type': 'image/png; x=y' });
    if (url === '/huge') for (let mb = 0; mb < 21; mb += 1) answer.write(Buffer.alloc(1024 * 1024));
    answer.end('picture');
  }).listen(0);
  await new Promise((listens) => server.once('listening', listens));
  const address = server.address();
  if (address === null || typeof address === 'string') throw new Error('no port');
  port = address.port;
});
afterAll(() => server.closeAllConnections());

test('a picture is fetched, also where the address leads on to it', async () => {
  const found = await fetchPicture(`https://127.0.0.1:${port}/to/../a.png`, connection);
  expect(found).toEqual({ ok: true, type: 'image/png', bytes: Buffer.from('picture') });
});

test.each([
  ['an address without https', 'http://127.0.0.1/a.png', 422],
  ['a redirect to one', 'https://127.0.0.1/to/http://127.0.0.1/a.png', 422],
  ['a host inside', 'https://127.0.0.2/a.png', 502],
  ['a redirect to one', 'https://127.0.0.1/to/https://127.0.0.2/a.png', 502],
  ['a page', 'https://127.0.0.1/page', 422],
  ['more than 20 MB', 'https://127.0.0.1/huge', 413],
])('%s is refused', async (_, address, status) => {
  asked.length = 0;
  const answer = await fetchPicture(
    address.replaceAll(/(127[\d.]+)\//g, `$1:${port}/`),
    connection,
  );
  expect(answer).toMatchObject({ ok: false, status });
  expect(asked.filter((host) => !host.startsWith('127.0.0.1'))).toEqual([]);
});

test('films, sounds and their captions come as they are sent, until nothing more comes', async () => {
  const open = (path: string) =>
    openMedia(`https://127.0.0.1:${port}${path}`, { connection, patience: 300 });
  const captions = await open('/a.vtt');
  expect(captions).toMatchObject({ ok: true, type: 'text/vtt' });
  if (captions.ok) expect(await new Response(captions.body).text()).toBe('picture');
  expect(await open('/page')).toMatchObject({ ok: false, status: 422 });
  expect(await open('/endless')).toMatchObject({ ok: false, status: 413 });

  const film = await open('/stops.webm');
  if (!film.ok) throw new Error(film.detail);
  const reader = film.body.getReader();
  expect(`${Buffer.from((await reader.read()).value ?? [])}`).toBe('film');
  await expect(reader.read()).rejects.toThrow();
});

test('a name that leads to this machine is refused, though something answers there', async () => {
  asked.length = 0;
  const answer = await fetchPicture(`https://localhost:${port}/a.png`, { tls: connection.tls });
  expect(answer).toMatchObject({ ok: false, status: 502 });
  expect(asked).toEqual([]);
});

test.each([
  ['93.184.215.14', true],
  ['2606:2800:21f:cb07:6820:80da:af6b:8b2c', true],
  ['10.1.2.3', false],
  ['100.100.0.1', false],
  ['169.254.169.254', false],
  ['::1', false],
  ['fd00::1', false],
  ['::ffff:127.0.0.1', false],
  ['64:ff9b::7f00:1', false],
  ['2002:7f00:1::', false],
])('%s is on the web: %s', (address, isPublic) => {
  expect(isPublicAddress(address)).toBe(isPublic);
});

test('only people who are signed in can have pictures fetched', async () => {
  const running = await startTestService();
  const person = await signIn(running);
  const answer = await person.send('POST', '/v1/pictures', { address: 'https://127.0.0.1/a.png' });
  expect(answer.status).toBe(502);
  const stranger = await fetch(`${running.address}/v1/pictures`, { method: 'POST', body: '{}' });
  expect(stranger.status).toBe(401);
  await running.stop();
});
