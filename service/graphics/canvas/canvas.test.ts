import { createHash } from 'node:crypto';
import { afterAll, beforeAll, expect, it, test } from 'vitest';
import { layerPath } from '#lib/editors/graphics/channels.ts';
import { makeArtifact } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { forgetLayers } from './layers.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bob: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  bob = await signIn(running, 'bob@example.org');
});
afterAll(() => running.stop());

const DAY_MS = 24 * 60 * 60_000;
const PNG =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const digest = (text: string) => createHash('sha256').update(text).digest('hex');

async function newGraphic() {
  const { id } = Object(await ada.json('POST', '/v1/library-artifacts', { kind: 'dvg' }));
  const address = `/v1/library-artifacts/${id}`;
  const read = async () => (await ada.send('GET', `${address}/asset/canvas.json`)).text();
  const write = (scene: object | string, ifMatch?: string, more: object = {}, person = ada) =>
    person.send(
      'PUT',
      `${address}/canvas`,
      { canvasJson: typeof scene === 'string' ? scene : JSON.stringify(scene), ...more },
      ifMatch === undefined ? {} : { 'if-match': `"${ifMatch}"` },
    );
  const save = async (scene: object) => {
    const answer = await write(scene, digest(await read()));
    return Object(await answer.json());
  };
  const versions = async () => Object(await ada.json('GET', `${address}/versions`));
  return { address, read, write, save, versions };
}

const rect = (id: string) => ({ id, kind: 'rect', x: 0, y: 0, w: 10, h: 10 });
const picture = (href: string) => ({ ...rect('p'), kind: 'image', href });

it('begins with one board, and lists each save of a drawing', async () => {
  const { read, save, versions } = await newGraphic();
  expect(JSON.parse(await read()).artboards).toMatchObject([{ w: 1200, h: 800 }]);
  expect(await save({ shapes: [rect('a')] })).toMatchObject({ version: 2, fromVersion: 1 });
  expect(await save({ shapes: [rect('b')] })).toMatchObject({ version: 3, changed: true });
  expect(await save({ shapes: [rect('b')] })).toMatchObject({ version: 3, changed: false });
  expect(await versions()).toMatchObject([{ version: 3 }, { version: 2 }]);
});

it('replaces no drawing that the writer has not seen', async () => {
  const { read, write, versions } = await newGraphic();
  const begun = digest(await read());
  const [mine, theirs] = [{ shapes: [rect('mine')] }, { shapes: [rect('theirs')] }];
  expect((await write(mine)).status).toBe(428);
  expect((await write(theirs, begun)).status).toBe(200);
  const refused = await write(mine, begun);
  expect([refused.status, Object(await refused.json()).reason]).toEqual([412, 'etag_mismatch']);
  // The answer to it was lost.
  expect((await write(theirs, begun)).status).toBe(200);
  const aside = await write(mine, undefined, { isAside: true });
  expect(await aside.json()).toMatchObject({ etag: digest(JSON.stringify(theirs)), version: 4 });
  expect(await read()).toBe(JSON.stringify(theirs));
  expect(await versions()).toMatchObject([{ version: 4 }, { version: 3 }, { version: 2 }]);
});

test.each([
  ['is no JSON', '{', []],
  ['is no scene', { shapes: [rect('a'), { kind: 'rect' }] }, ['shapes.1.id']],
])('a drawing that %s is not stored', async (_, scene, subjects) => {
  const { read, write } = await newGraphic();
  const answer = await write(scene, digest(await read()));
  expect(answer.status).toBe(422);
  expect((await answer.json()).subjects.slice(0, 1)).toEqual(subjects);
});

it('keeps a picture with the versions that name it, and others for a day', async () => {
  const { address, read, save, versions } = await newGraphic();
  const layers = `${address}/canvas/layers`;
  const add = async (dataUrl: string) => ada.send('POST', layers, { dataUrl });
  // What it is called does not count.
  const { relPath, sha256 } = Object(await (await add(`data:image/jpeg;base64,${PNG}`)).json());
  expect(relPath).toBe(layerPath(sha256, 'image/png'));
  expect((await add(`data:image/png;base64,${btoa('<svg>'.repeat(9))}`)).status).toBe(415);
  const isThere = async (query = '') =>
    (await ada.send('GET', `${address}/asset/${relPath}${query}`)).ok;

  expect([await isThere(), Object(await versions()).length]).toEqual([false, 1]);
  const { version } = await save({ shapes: [picture(relPath), picture('../x')] });
  running.service.clock.advance(DAY_MS + 1);
  forgetLayers(running.service);
  expect(await isThere()).toBe(true);
  await save({ shapes: [] });
  expect([await isThere(), await isThere(`?version=${version}`)]).toEqual([false, true]);
  // The person takes back that they deleted it.
  await save({ shapes: [picture(relPath)] });
  expect(await isThere()).toBe(true);
  expect(JSON.parse(await read()).shapes).toHaveLength(1);
  const look = { text: '\ufffc', fontSize: 16, fill: '#000000' };
  const spans = [{ start: 0, end: 3, embed: relPath, embedWidth: 10, embedHeight: 10 }];
  await save({ shapes: [{ ...rect('t'), ...look, kind: 'text', spans }] });
  expect(await isThere(), 'among letters').toBe(true);
});

it('makes a graphic of a photograph, whose file stays', async () => {
  const bytes = Buffer.from(PNG, 'base64');
  const sha256 = keepContent(running.service, bytes);
  const { id } = makeArtifact(running.service, {
    ownerId: ada.accountId,
    kind: 'image',
    title: 'Boat',
    files: [{ path: 'boat.png', sha256, size: bytes.length }],
    metadata: { primaryFile: 'boat.png', alt: 'A boat' },
  });
  const address = `/v1/library-artifacts/${id}`;
  const become = (person: Person) => person.send('PUT', `${address}/kind`, { kind: 'dvg' });
  expect((await become(bob)).status).toBe(404);
  const answers = [await become(ada), await become(ada)].map((answer) => answer.json());
  expect(await Promise.all(answers)).toMatchObject([
    { artifactId: id, kind: 'dvg', changed: true },
    { changed: false },
  ]);
  const canvasJson = JSON.stringify({ shapes: [picture('boat.png')] });
  expect((await ada.send('PUT', `${address}/canvas`, { canvasJson })).status).toBe(200);
  expect(await ada.json('GET', `${address}/manifest`)).toMatchObject({
    kind: 'dvg',
    metadata: { primaryFile: 'canvas.json', alt: 'A boat' },
    files: [{ relPath: 'boat.png' }, { relPath: 'canvas.json' }],
  });
});

it('lets nobody else write, or hand in pictures', async () => {
  const { address, write } = await newGraphic();
  const layer = { dataUrl: `data:image/png;base64,${PNG}` };
  expect((await write({}, '', {}, bob)).status).toBe(404);
  expect((await bob.send('POST', `${address}/canvas/layers`, layer)).status).toBe(404);
});
