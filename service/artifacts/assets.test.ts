import { createHash } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { sweepContents } from '../common/contents.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { findArtifactFile, makeArtifact } from './artifacts.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bob: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  bob = await signIn(running, 'bob@example.org');
});
afterAll(() => running.stop());

const base64 = (text: string) => Buffer.from(text).toString('base64');
const ifMatch = (etag: string) => ({ 'if-match': `"${etag}"` });
const own = () =>
  makeArtifact(running.service, { ownerId: ada.accountId, kind: 'document', title: 'Plan' }).id;
const assetOf = (id: string) => `/v1/library-artifacts/${id}/asset/notes/plan%20%23.md`;
const put = (
  id: string,
  text: string,
  {
    person = ada,
    headers = {},
    ...more
  }: { person?: Person; headers?: object; roomEpoch?: number } = {},
) => person.send('PUT', assetOf(id), { contentBase64: base64(text), ...more }, { ...headers });

it('makes a version of each write that changes something, and keeps all of them', async () => {
  const id = own();
  const first = await put(id, 'one', { headers: { 'if-none-match': '*' } });
  expect(first.status).toBe(200);
  const { etag } = (await first.json()) as { etag: string };
  expect(await (await put(id, 'one', { headers: ifMatch(etag) })).json()).toMatchObject({
    version: 2,
    changed: false,
  });
  expect(await (await put(id, 'two', { headers: ifMatch(etag) })).json()).toMatchObject({
    version: 3,
    changed: true,
  });

  const read = await ada.send('GET', assetOf(`art_${id}`));
  expect([read.headers.get('content-type'), await read.text()]).toEqual([
    'text/markdown; charset=utf-8',
    'two',
  ]);
  sweepContents(running.service);
  expect(findArtifactFile(running.service, id, 'notes/plan #.md', 2)?.sha256).toBe(etag);
  const told = running.service.events
    .after(ada.accountId, 0)
    ?.map(({ type, data }) => ({ type, data }));
  expect(told).toContainEqual({
    type: 'artifact.changed',
    data: { artifactId: id, version: 3, paths: ['notes/plan #.md'] },
  });
});

it('saves the main file under the title that lists show, and others under their own names', async () => {
  const id = own();
  const nameOf = async () => {
    const answer = await ada.send('GET', `${assetOf(id)}?download=1`);
    return answer.headers.get('content-disposition')?.replace(/^.*''/, '');
  };
  await put(id, 'one');
  expect(await nameOf()).toBe('Plan.md');
  await ada.send('PATCH', `/v1/library-artifacts/${id}`, { title: 'Trip to Bern.md' });
  expect(await nameOf()).toBe('Trip%20to%20Bern.md');
  const other = `/v1/library-artifacts/${id}/asset/more.md`;
  await ada.send('PUT', other, { contentBase64: base64('two') });
  expect(await nameOf()).toBe('plan%20%23.md');
});

it('tells whose answer was lost which of their saves the others have gone on from', async () => {
  const id = own();
  const etagOf = (text: string) => createHash('sha256').update(text).digest('hex');
  for (const text of ['one', 'mine', 'theirs']) await put(id, text);
  const named = ['one', 'mine', 'never stored'].map((text) => `"${etagOf(text)}"`).join(', ');
  const refused = await put(id, 'mine, more', { headers: { 'if-match': named } });
  expect([refused.status, await refused.json()]).toMatchObject([412, { since: etagOf('mine') }]);
});

it.each([
  ['on an older state', { headers: ifMatch('0'.repeat(64)) }, 412, 'etag_mismatch'],
  ['to create what is there', { headers: { 'if-none-match': '*' } }, 412, 'etag_mismatch'],
  ['for a room that has begun anew', { roomEpoch: 0 }, 412, 'room_moved'],
  ['by an older engine', { headers: { 'dovrane-engine': 'deck/3' } }, 400, 'engine_outdated'],
])('refuses a write %s', async (_, options, status, reason) => {
  const id = own();
  await put(id, 'one');
  const refused = await put(id, 'two', options);
  expect([refused.status, await refused.json()]).toEqual([
    status,
    expect.objectContaining({ reason }),
  ]);
  expect(await (await ada.send('GET', assetOf(id))).text()).toBe('one');
});

it('shows nobody what belongs to somebody else, and everybody what belongs to all', async () => {
  const id = own();
  await put(id, 'one');
  expect((await bob.send('GET', assetOf(id))).status).toBe(404);
  expect((await put(id, 'two', { person: bob })).status).toBe(404);

  const shared = makeArtifact(running.service, { ownerId: null, kind: 'document', title: 'Table' });
  expect((await put(shared.id, 'one', { person: bob })).status).toBe(200);
  expect(await (await ada.send('GET', assetOf(shared.id))).text()).toBe('one');
});
