import { afterAll, beforeAll, expect, it } from 'vitest';
import { COVER_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { findArtifact, makeArtifact } from '../../artifacts/artifacts.ts';
import { makeFolder } from '../../artifacts/folders.ts';
import { newProject, projects } from '../../projects/projects.ts';
import { addMessage } from '../../threads/messages.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { newThread, threads } from '../../threads/threads.ts';
import { signIn, startTestService, upload, type Person } from '../../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const BASE = '/v1/library-artifacts';
const post = async (path: string, body: object) => Object(await ada.json('POST', path, body));
const bytesOf = async (id: string, query = '') =>
  (await ada.send('GET', `/v1/artifacts/${id}/export${query}`)).text();

const projectCalled = (name: string) =>
  projects.create(running.service, ada.accountId, newProject({ name })).id;

it('begins a Word file or a text in its folder, which gives it a project', async () => {
  const projectId = projectCalled('Trip');
  const own = { ownerId: ada.accountId, name: 'Box' };
  const { id: folderId } = makeFolder(running.service, { ...own, projectId });
  const wish = { kind: 'document', title: 'New: text', folderId };
  const word = await post(BASE, wish);
  const text = await post(BASE, { ...wish, format: 'md' });
  expect(findArtifact(running.service, word.id)).toMatchObject({
    folderId,
    projectId,
    title: 'New: text',
    metadata: { primaryFile: 'New text.docx' },
  });
  expect([(await bytesOf(word.id)).slice(0, 2), await bytesOf(text.id)]).toEqual(['PK', '']);
  expect(await post(BASE, { kind: 'dvf' })).toMatchObject({ reason: 'no_editor' });
  const gone = { folderId: crypto.randomUUID() };
  expect(await post(BASE, { kind: 'document', ...gone })).toMatchObject({ status: 404 });
});

it('makes of a file what it is, and takes new versions of it', async () => {
  const sha256 = await upload(ada, 'First');
  for (const [fileName, kind] of [
    ['C:\\letters\\Dear Bob.pdf', 'document'],
    ['song.MP3', 'audio'],
    ['page.html', 'html'],
  ]) {
    const { id } = await post(`${BASE}/documents`, { sha256, fileName });
    expect(findArtifact(running.service, id)?.kind).toBe(kind);
  }
  const { id, version } = await post(`${BASE}/documents`, { sha256, fileName: 'Letter.txt' });
  expect(version).toBe(1);
  const second = { sha256: await upload(ada, 'Second'), fileName: 'other.txt' };
  const third = { sha256: await upload(ada, 'Third'), fileName: 'letter.md' };
  expect(await post(`${BASE}/${id}/document-version`, second)).toEqual({ version: 2 });
  expect(await post(`${BASE}/${id}/document-version`, third)).toEqual({ version: 3 });
  expect([await bytesOf(id), await bytesOf(id, '?version=1')]).toEqual(['Third', 'First']);
  expect(findArtifact(running.service, id)).toMatchObject({ title: 'Letter.txt' });

  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('POST', `${BASE}/documents`, second)).status).toBe(404);
  expect((await bob.send('POST', `${BASE}/${id}/document-version`, second)).status).toBe(404);
});

it('copies into a project, and into the files of a conversation', async () => {
  const { id } = await post(`${BASE}/documents`, {
    sha256: await upload(ada, 'The plan'),
    fileName: 'plan.md',
  });
  const projectId = projectCalled('Garden');
  const copy = await post(`${BASE}/${id}/duplicate`, { targetProjectId: projectId });
  expect(findArtifact(running.service, copy.id)).toMatchObject({ title: 'plan.md', projectId });
  expect(await bytesOf(copy.id)).toBe('The plan');

  // Nobody has uploaded what somebody else shares, and agents read it all the same.
  const bob = await signIn(running, 'bob@example.org');
  const { sha256 } = Object(await ada.json('GET', `${BASE}/${id}/manifest`)).files[0];
  const file = { path: 'plan.md', sha256, size: 8 };
  const own = { ownerId: null, kind: 'document', title: 'Shared plan', files: [file] };
  const shared = makeArtifact(running.service, own);
  const { service } = running;
  const { id: threadId } = threads.create(service, bob.accountId, newThread(0, null));
  const attached = Object(
    await bob.json('POST', `/v1/thread/${threadId}/files/attach-document`, {
      artifactId: shared.id,
    }),
  );
  expect(attached.attachment).toMatchObject({ name: 'Shared plan.md', size: 8 });
  const attachments = [attached.attachment];
  addMessage(service, bob.accountId, threadId, { role: 'user', content: 'Read', attachments });
  const workspace = { accountId: bob.accountId, threadId };
  expect(findFile(service, workspace, 'Shared plan.md')?.size).toBe(8);
});

it('shows decks by the picture that their editor stores, and else by what is drawn of them', async () => {
  const [deck, bare] = [await post(BASE, { kind: 'dvp' }), await post(BASE, { kind: 'dvp' })];
  const contentBase64 = Buffer.from('A slide').toString('base64');
  await ada.json('PUT', `${BASE}/${deck.id}/asset/${encodeURIComponent(COVER_FILE)}`, {
    contentBase64,
  });
  const asked = [deck.id, bare.id].join(',');
  expect(await ada.json('GET', `${BASE}/covers?ids=${asked},gone`)).toMatchObject([
    { artifactId: deck.id, cover: { path: COVER_FILE } },
    { artifactId: bare.id, cover: { path: DECK_FILE } },
    { artifactId: 'gone', cover: null },
  ]);
});
