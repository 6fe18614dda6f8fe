import { afterAll, beforeAll, expect, it } from 'vitest';
import { COVER_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { keepContent } from '../common/contents.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { filesOfArtifact, makeArtifact, writeArtifactFiles } from './artifacts.ts';
import { forgetVersions, listVersions, type ArtifactAuthor } from './versions.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const MINUTE = 60_000;
const AGENT: ArtifactAuthor = { kind: 'agent', threadId: null, runId: crypto.randomUUID() };

function made() {
  const { service } = running;
  const { id } = makeArtifact(service, { ownerId: ada.accountId, kind: 'document', title: 'Plan' });
  const write = (text: string, author: ArtifactAuthor, path = 'plan.md') => {
    const bytes = Buffer.from(text);
    const file = { path, sha256: keepContent(service, bytes), size: bytes.length };
    return writeArtifactFiles(service, id, [file], author).version;
  };
  const address = `/v1/library-artifacts/${id}`;
  const me: ArtifactAuthor = { kind: 'person', id: ada.accountId };
  return {
    id,
    write,
    address,
    me,
    listed: () => listVersions(service, id).map(({ version }) => version),
  };
}

it('lists the last of the saves that follow each other, and all that stood before a run', () => {
  const { id, write, me, listed } = made();
  const { service } = running;
  for (const text of ['a', 'ab', 'abc']) write(text, me);
  expect(listed()).toEqual([4, 1]);
  write('by the agent', AGENT);
  write('by the agent, more', AGENT);
  write('mine', me);
  expect(listed()).toEqual([7, 6, 4, 1]);
  service.clock.advance(11 * MINUTE);
  write('mine again', me);
  expect(listed()).toEqual([8, 7, 6, 4, 1]);

  const textsAt = (version: number) => filesOfArtifact(service, id, version).length;
  expect(textsAt(3)).toBe(1);
  service.clock.advance(25 * 60 * MINUTE);
  forgetVersions(service);
  expect([3, 4, 5, 6, 7, 8].map(textsAt)).toEqual([0, 1, 0, 1, 1, 1]);
  expect(listed()).toEqual([8, 7, 6, 4, 1]);
});

it('keeps a state to go back to for every ten minutes of steady work', () => {
  const { write, me, listed } = made();
  for (let minute = 0; minute < 40; minute += 1) {
    write(`${minute}`, me);
    running.service.clock.advance(MINUTE);
  }
  expect(listed()).toEqual([41, 31, 21, 11, 1]);
});

it('has the picture that lists show in the newest version, and makes none for it', async () => {
  const { id, write, address, me, listed } = made();
  write('first', me);
  const put = async (picture: string) => {
    const contentBase64 = Buffer.from(picture).toString('base64');
    return ada.json('PUT', `${address}/asset/${COVER_FILE}`, { contentBase64 });
  };
  expect(await put('one')).toMatchObject({ version: 2, changed: true });
  write('by the agent', AGENT);
  await put('two');
  expect(await put('three')).toMatchObject({ version: 3, changed: true });
  const sizesAt = (version: number) =>
    filesOfArtifact(running.service, id, version).map(({ size }) => size);
  expect([listed(), sizesAt(2), sizesAt(3)]).toEqual([
    [3, 2, 1],
    [3, 5],
    [5, 12],
  ]);
  expect(await ada.json('GET', `${address}/versions`)).toMatchObject([{ sizeBytes: 17 }, {}, {}]);
});

it('puts an older version back, but not over what somebody has written since', async () => {
  const { write, address, me } = made();
  write('first', me);
  write('second', AGENT);
  write('also new', AGENT, 'more.md');
  const restore = (version: number, expectedHead: number) =>
    ada.send('POST', `${address}/restore`, { version, expectedHead });
  const refused = await restore(2, 3);
  expect([refused.status, await refused.json()]).toMatchObject([
    412,
    { reason: 'head_moved', headVersion: 4 },
  ]);
  const answer = await (await restore(2, 4)).json();
  expect(answer).toEqual({ version: 5, changed: true, fromVersion: 4, restoredVersion: 2 });
  const { files } = Object(await ada.json('GET', `${address}/manifest`));
  expect(files).toMatchObject([{ relPath: 'plan.md', sizeBytes: 5 }]);
  expect(await (await restore(2, 5)).json()).toMatchObject({ version: 5, changed: false });
  expect((await restore(9, 5)).status).toBe(404);
});

it('keeps the text over which a save was refused, also when one person wrote both', async () => {
  const { write, address, me, listed } = made();
  write('at the desk', me);
  const save = async (text: string, etag: string | null) => {
    const body = { contentBase64: btoa(text) };
    const answer = await ada.send('PUT', `${address}/asset/plan.md`, body, {
      'if-match': etag ?? '',
    });
    return { status: answer.status, etag: answer.headers.get('etag') };
  };
  write('at the desk, later', me);
  const refused = await save('on the train', '"older"');
  expect(refused.status).toBe(412);
  expect((await save('on the train', refused.etag)).status).toBe(200);
  write('on the train, later', me);
  expect(listed()).toEqual([5, 3, 1]);
  const versions = await ada.json('GET', `${address}/versions`);
  expect(versions).toMatchObject([{ kept: false }, { kept: true }, { kept: false }]);
});

it('keeps a text aside for good, while the other one stays the newest', async () => {
  const { id, write, address, me, listed } = made();
  write('theirs', AGENT);
  const asset = `${address}/asset/plan.md`;
  const stored = await ada.send('GET', asset);
  const body = { contentBase64: btoa('mine'), isAside: true };
  const ifMatch = { 'if-match': stored.headers.get('etag') ?? '' };
  expect((await ada.send('PUT', asset, body, ifMatch)).headers.get('etag')).toBe(
    stored.headers.get('etag'),
  );
  write('theirs, later', me);
  expect(listed()).toEqual([5, 4, 3, 2, 1]);
  const textAt = async (version: number) =>
    (await ada.send('GET', `${asset}?version=${version}`)).text();
  expect([await textAt(3), await textAt(4)]).toEqual(['mine', 'theirs']);
  const versions = await ada.json('GET', `${address}/versions`);
  expect(versions).toMatchObject([
    {},
    { by: { kind: 'agent' } },
    { by: { kind: 'person' } },
    {},
    {},
  ]);
  expect(listVersions(running.service, id)).toHaveLength(5);
});

it('tells who has written what, and what the reader may do', async () => {
  const { write, address, me } = made();
  write('mine', me);
  write('its', AGENT);
  expect(await ada.json('PATCH', address, { title: ' New ' })).toMatchObject({
    title: 'New',
    permission: 'owner',
    fileCount: 1,
  });
  expect(await ada.json('GET', `${address}/versions`)).toMatchObject([
    { version: 3, by: { kind: 'agent' }, pinReason: null },
    { version: 2, by: { kind: 'person', name: 'Ada' }, pinReason: 'before_agent_run' },
    { version: 1, by: null },
  ]);
  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', address)).status).toBe(404);
});

it('finds the files of a version among thousands', () => {
  const { id, write, me } = made();
  running.service.database.transaction(() => {
    for (let save = 0; save < 2_000; save += 1) write(`save ${save % 50}`, me);
  });
  const start = performance.now();
  for (let turn = 0; turn < 100; turn += 1) filesOfArtifact(running.service, id);
  expect((performance.now() - start) / 100).toBeLessThan(5);
});
