import { afterAll, beforeAll, expect, it } from 'vitest';
import { pictureIn, type ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { COMPOSITION_FILE, COVER_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { findArtifact, makeArtifact } from '../../artifacts/artifacts.ts';
import { makeFolder } from '../../artifacts/folders.ts';
import { keepContent } from '../../common/contents.ts';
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
  expect(await post(BASE, { kind: 'video' })).toMatchObject({ reason: 'no_editor' });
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

it('shows decks by the picture that their editor stores, else by what is drawn, and laid out ones by their first slide', async () => {
  const [deck, bare] = [await post(BASE, { kind: 'dvp' }), await post(BASE, { kind: 'dvp' })];
  const put = (id: string, path: string, content: string) =>
    ada.json('PUT', `${BASE}/${id}/asset/${encodeURIComponent(path)}`, {
      contentBase64: Buffer.from(content).toString('base64'),
    });
  await put(deck.id, COVER_FILE, 'A slide');
  const [first, second] = [{ objects: [{ type: 'text' }] }, { objects: [] }];
  const look = { visual_style: 'nature', palette_id: null, canvas: { width: 800, height: 600 } };
  const laidOut = (title: string, content: string) => {
    const bytes = Buffer.from(content);
    const file = { sha256: keepContent(running.service, bytes), size: bytes.length };
    const files = [{ path: COMPOSITION_FILE, ...file }];
    const { accountId: ownerId } = ada;
    return makeArtifact(running.service, { ownerId, kind: 'dvp', title, files });
  };
  const fresh = laidOut('New', JSON.stringify({ ...look, slides: [first, second] }));
  // Lists ask for many at once, so that a slide with its pictures in it is drawn.
  const heavy = { objects: [{ type: 'image', props: { src: `data:,${'a'.repeat(60_000)}` } }] };
  const long = laidOut('Long', JSON.stringify({ slides: [heavy] }));
  const [begun, broken] = [laidOut('Begun', '{"slides":[]}'), laidOut('Broken', '{')];
  const covers = async () => {
    const ids = [deck, bare, fresh, long, begun, broken, { id: 'gone' }].map(({ id }) => id);
    const found: { cover: ArtifactCover | null }[] = Object(
      await ada.json('GET', `${BASE}/covers?ids=${ids.join(',')}`),
    );
    return found.map(({ cover }) => (cover && pictureIn(cover)?.path) ?? cover);
  };
  const own = { ...look, slides: [first] };
  const rest = [COMPOSITION_FILE, null, null, null];
  expect(await covers()).toEqual([COVER_FILE, DECK_FILE, own, ...rest]);

  // From the first change on, the deck counts.
  await put(fresh.id, DECK_FILE, 'A deck');
  expect(await covers()).toEqual([COVER_FILE, DECK_FILE, DECK_FILE, ...rest]);
});
