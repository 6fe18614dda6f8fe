import { afterAll, beforeAll, expect, it, test } from 'vitest';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { writeFile } from '../threads/threadFiles.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { loadSharp } from './sharp.ts';
import { MOST_TEXT } from './textBeginning.ts';

/** Its lines are of different lengths, and hold a sign that looks like a line end where it is wide. */
const LOG = Array.from({ length: 300_000 }, (_, n) => `Ċ${'-'.repeat(n % 7)}→ 9\n`).join('');

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let folder: string;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  folder = `/v1/thread/${threadId}/files/asset/`;
  const workspace = { accountId: ada.accountId, threadId };
  writeFile(running.service, workspace, 'film.mp4', '0123456789');
  writeFile(running.service, workspace, 'empty.txt', '');
  writeFile(running.service, workspace, 'broken.jpg', 'no picture');
  writeFile(running.service, workspace, 'long.txt', 'é'.repeat(200_001));
  writeFile(running.service, workspace, 'log', LOG);
  writeFile(running.service, workspace, 'wide.log', Buffer.from(`\uFEFF${LOG}`, 'utf16le'));
  writeFile(running.service, workspace, 'line.json', `"${'é'.repeat(MOST_TEXT)}"`);
  writeFile(running.service, workspace, 'long.mp4', LOG);
  const sharp = await loadSharp();
  const photo = sharp({ create: { width: 1200, height: 800, channels: 3, background: 'red' } });
  // The camera was held upright.
  const bytes = await photo.jpeg().withMetadata({ orientation: 6 }).toBuffer();
  writeFile(running.service, workspace, 'photo.jpg', bytes);
});
afterAll(() => running.stop());

test.each([
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=7-', 206, '789', 'bytes 7-9/10'],
  ['bytes=-2', 206, '89', 'bytes 8-9/10'],
  ['bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['bytes=10-', 416, undefined, 'bytes */10'],
  ['bytes=4-2', 200, '0123456789', null],
  ['bytes=0-1,4-5', 200, '0123456789', null],
  ['pages=1-2', 200, '0123456789', null],
])('answers %s of a film with %i', async (range, status, text, told) => {
  const answer = await ada.send('GET', `${folder}film.mp4`, undefined, { range });
  expect([answer.status, answer.headers.get('content-range')]).toEqual([status, told]);
  const body = await answer.text();
  if (text !== undefined) expect(body).toBe(text);
});

it('sends a part only of the version that the player has begun with', async () => {
  const headers = { range: 'bytes=2-4', 'if-range': '"another"' };
  expect((await ada.send('GET', `${folder}film.mp4`, undefined, headers)).status).toBe(200);
});

it('tells how long a file is without sending it', async () => {
  const answer = await ada.send('HEAD', `${folder}film.mp4`);
  expect([answer.status, answer.headers.get('content-length')]).toEqual([200, '10']);
  expect(await (await ada.send('GET', `${folder}empty.txt`)).text()).toBe('');
});

it('writes a long file as one data address', async () => {
  const answer = await ada.json('GET', `${folder}long.txt?encode=dataurl`);
  const content = Buffer.from('é'.repeat(200_001)).toString('base64');
  const [etag, dataUrl] = [expect.any(String), `data:text/plain;base64,${content}`];
  expect(answer).toEqual({ ok: true, etag, dataUrl });
});

test.each([
  ['log', '→ 9\n'],
  ['wide.log', '→ 9\n'],
  ['line.json', 'é'],
])('gives the beginning of a text that is too long: %s', async (name, end) => {
  const answer = Object(await ada.json('GET', `${folder}${name}?encode=dataurl`));
  const bytes = Buffer.from(answer.dataUrl.split(',')[1], 'base64');
  expect(answer.truncated).toBe(true);
  expect(bytes.length).toBeLessThanOrEqual(MOST_TEXT);
  expect(bytes.length).toBeGreaterThan(MOST_TEXT - 100);
  expect(decodeText(bytes, { cut: true })?.text.endsWith(end)).toBe(true);
  const film = await ada.json('GET', `${folder}long.mp4?encode=dataurl`);
  expect(film).not.toHaveProperty('truncated');
});

it('scales a photograph as the camera held it, and sends as it is what it cannot scale', async () => {
  const answer = await ada.send('GET', `${folder}photo.jpg?width=300`);
  const sharp = await loadSharp();
  const { width, height, format } = await sharp(await answer.arrayBuffer()).metadata();
  expect({ width, height, format }).toEqual({ width: 320, height: 480, format: 'webp' });
  const known = { 'if-none-match': answer.headers.get('etag') ?? '' };
  const again = await ada.send('GET', `${folder}photo.jpg?width=300`, undefined, known);
  expect(again.status).toBe(304);
  for (const path of ['broken.jpg?width=300', 'film.mp4?width=300', 'photo.jpg?width=x']) {
    const whole = await ada.send('GET', folder + path);
    expect([whole.status, whole.headers.get('content-type')]).not.toContain('image/webp');
  }
});
