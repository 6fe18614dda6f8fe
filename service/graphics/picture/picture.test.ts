import { randomUUID } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import { loadSharp } from '../../common/sharp.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const box = { kind: 'rect', x: 0, y: 0, w: 100, h: 100 };

async function solid(background: string): Promise<Buffer> {
  const sharp = await loadSharp();
  return sharp({ create: { width: 8, height: 8, channels: 3, background } })
    .png()
    .toBuffer();
}

/** A graphic of boards that are 400 wide and 200 high. */
function drawingOf(shapes: object[], others: Record<string, Buffer> = {}, boards = 1): string {
  const artboards = Array.from({ length: boards }, (_, at) => {
    return { id: String(at), name: '', x: at * 500, y: 0, w: 400, h: 200 };
  });
  const named = shapes.map((shape) => ({ id: randomUUID(), ...shape }));
  const drawing = Buffer.from(JSON.stringify({ shapes: named, artboards }));
  const files = Object.entries({ 'canvas.json': drawing, ...others }).map(([path, bytes]) => {
    return { path, sha256: keepContent(running.service, bytes), size: bytes.length };
  });
  const made = { ownerId: ada.accountId, kind: 'dvg', title: 'Poster & co', files };
  return makeArtifact(running.service, made).id;
}

async function look(id: string) {
  const answer = await ada.send('GET', `/v1/library-artifacts/${id}/asset/canvas.json?width=320`);
  expect([answer.status, answer.headers.get('content-type')]).toEqual([200, 'image/webp']);
  const sharp = await loadSharp();
  const picture = sharp(new Uint8Array(await answer.arrayBuffer()))
    .flatten()
    .raw();
  const { data, info } = await picture.toBuffer({ resolveWithObject: true });
  /** Whether a place of the board is painted: "r", "g", "b", "white" or "black" by what it is like. */
  const at = (x: number, y: number) => {
    const place = (Math.round(y * 0.8) * info.width + Math.round(x * 0.8)) * 3;
    const [red = 0, green = 0, blue = 0] = data.subarray(place, place + 3);
    const [r, g, b] = [red > 128, green > 128, blue > 128];
    return r && g && b ? 'white' : r ? 'red' : g ? 'green' : b ? 'blue' : 'black';
  };
  return { at, size: [info.width, info.height] };
}

it('shows the first board of a graphic with its own pictures, and opens nothing else', async () => {
  const secret = join(running.data, 'secret.png');
  writeFileSync(secret, await solid('red'));
  const picture = (x: number, href: string) => ({ ...box, kind: 'image', x, href });
  const inside = `data:image/svg+xml;base64,${btoa(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><image href="file://${secret}" width="1" height="1"/></svg>`,
  )}`;
  const id = drawingOf(
    [
      { ...box, x: 500, w: 400, fill: 'red' },
      picture(0, 'current/photo.png'),
      picture(100, `file://${secret}`),
      picture(200, '../secret.png'),
      picture(300, inside),
      { ...box, y: 100, w: 400, fill: `url(file://${secret})` },
    ],
    { 'current/photo.png': await solid('#0000ff') },
    2,
  );
  const { at, size } = await look(id);
  expect(size).toEqual([320, 160]);
  expect([50, 150, 250, 350].map((x) => at(x, 50))).toEqual(['blue', 'white', 'white', 'white']);
  expect(at(200, 150)).not.toBe('red');
});

it('draws texts in our own fonts, also along a path', async () => {
  const path = { kind: 'path', id: 'way', d: 'M300 0V200', bbox: { x: 300, y: 0, w: 0, h: 200 } };
  const bar = { kind: 'text', text: '——————', fontSize: 60, bold: true };
  const { at } = await look(
    drawingOf([{ ...bar, x: 20, y: 100 }, path, { ...bar, x: 0, y: 0, pathId: 'way' }]),
  );
  const column = Array.from({ length: 100 }, (_, y) => at(100, y));
  expect(column).toContain('black');
  expect(Array.from({ length: 40 }, (_, x) => at(300 + x, 150))).toContain('black');
});

it('says that a damaged drawing has no picture', async () => {
  const id = drawingOf([{ kind: 'rect' }]);
  const answer = await ada.send('GET', `/v1/library-artifacts/${id}/asset/canvas.json?width=320`);
  expect(answer.status).toBe(422);
  expect((await ada.send('GET', `/v1/artifacts/${id}/export`)).status).toBe(409);
});

it('gives a graphic away as one page with all boards and their fonts', async () => {
  const text = { kind: 'text', text: 'Zürich </style>', x: 500, y: 50, fontSize: 20 };
  const photo = { ...box, kind: 'image', href: 'a.png' };
  const id = drawingOf(
    [text, photo, { ...photo, href: 'https://example.org/a.png' }],
    {
      'a.png': await solid('red'),
    },
    2,
  );
  const answer = await ada.send('GET', `/v1/artifacts/${id}/export?format=html_single_file`);
  expect(answer.headers.get('content-disposition')).toContain('Poster%20%26%20co.html');
  const page = await answer.text();
  expect(page.match(/<svg /g)).toHaveLength(2);
  expect(page.match(/<image /g)).toHaveLength(1);
  expect(page).toContain('font/woff2;base64,');
  expect(page).not.toContain('example.org');
});

it('hands a long drawing over whole', async () => {
  const points = Array.from({ length: 60_000 }, (_, x) => ({ x, y: 0.123_456_789_012 }));
  const id = drawingOf([{ kind: 'pen', points }]);
  const address = `/v1/library-artifacts/${id}/asset/canvas.json?encode=dataurl`;
  const { dataUrl, truncated } = Object(await ada.json('GET', address));
  expect(truncated).toBeUndefined();
  const text = Buffer.from(dataUrl.split(',')[1], 'base64').toString();
  expect(JSON.parse(text).shapes[0].points).toHaveLength(60_000);
});
