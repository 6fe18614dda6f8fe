import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { sweepContents } from '../common/contents.ts';
import { signIn, startTestService, upload, type Person } from '../testService.ts';
import { addMessage, removeMessage } from './messages.ts';
import { listFiles, readText, writeFile, type Workspace } from './threadFiles.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let workspace: Workspace;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
beforeEach(async () => {
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  workspace = { accountId: ada.accountId, threadId };
});
afterAll(() => running.stop());

const seenByAgents = () => listFiles(running.service, workspace).map(({ path }) => path);
const asset = (path: string) =>
  ada.send('GET', `/v1/thread/${workspace.threadId}/files/asset/${path}`);

function send(attachments: { name: string; sha256: string; relPath?: string }[]) {
  const { service } = running;
  return addMessage(service, ada.accountId, workspace.threadId, {
    role: 'user',
    content: 'Look.',
    attachments: attachments.map((file) => ({ ...file, mimeType: 'text/plain', size: 1 })),
  });
}

/** As the composer does it. */
async function attach(text: string, name = 'table.csv') {
  const sha256 = await upload(ada, text);
  const relPath = uploadPlace(sha256, name);
  const file = { relPath, sha256, sizeBytes: text.length, mimeType: 'text/csv' };
  const recorded = await ada.send('POST', `/v1/thread/${workspace.threadId}/files`, file);
  expect(recorded.status).toBe(201);
  return { name, sha256, relPath };
}

it('shows an upload to its person at once, and to agents with the message that carries it', async () => {
  const [sent, takenOut] = [await attach('a;b'), await attach('c;d')];
  expect(await (await asset(sent.relPath)).text()).toBe('a;b');
  expect(seenByAgents()).toEqual([]);
  const { messageId } = send([sent]);
  send([sent]);
  // Under the name that the person knows; a page that has not heard of it still asks for the old place.
  expect(seenByAgents()).toEqual([sent.name]);
  expect(await (await asset(sent.relPath)).text()).toBe('a;b');
  expect(await (await asset(takenOut.relPath)).text()).toBe('c;d');

  // Another message has it as well.
  const { service } = running;
  removeMessage(service, ada.accountId, workspace.threadId, messageId);
  expect(seenByAgents()).toEqual([sent.name]);
});

it('takes the files of a message back with it', async () => {
  const file = await attach('a;b');
  const { messageId } = send([file]);
  removeMessage(running.service, ada.accountId, workspace.threadId, messageId);
  expect(seenByAgents()).toEqual([]);
  expect((await asset(file.name)).status).toBe(200);
});

it('keeps what was drawn on a picture beside it, sent or not', async () => {
  const picture = await attach('a picture', 'house.png');
  const drawing = `${picture.relPath}.json`;
  const address = `/v1/thread/${workspace.threadId}/files/asset/${drawing}`;
  await ada.send('PUT', address, { content: '{"marks":[]}', label: 'house.png' });
  expect(seenByAgents()).toEqual([]);
  sweepContents(running.service);
  expect(await (await asset(drawing)).text()).toBe('{"marks":[]}');

  const { messageId } = send([picture]);
  expect(seenByAgents()).toEqual(['house.png', 'house.png.json']);
  removeMessage(running.service, ada.accountId, workspace.threadId, messageId);
  expect(seenByAgents()).toEqual([]);
  expect((await asset('house.png.json')).status).toBe(200);
});

it('places what comes without a place, and leaves alone what an agent made of a file', async () => {
  const sha256 = await upload(ada, 'a;b');
  const first = send([{ name: 'C:\\data\\table.csv', sha256 }]);
  const relPath = 'table.csv';
  expect(first.attachments).toMatchObject([{ relPath }]);
  writeFile(running.service, workspace, relPath, 'cleaned');
  const [again] = send([{ name: 'table.csv', sha256 }]).attachments ?? [];
  expect(readText(running.service, workspace, relPath)).toBe('cleaned');
  expect(again?.relPath).toBe('table-2.csv');
  expect(readText(running.service, workspace, 'table-2.csv')).toBe('a;b');
});

it('starts a conversation with its files in the workspace, but never a stranger’s', async () => {
  const bob = await signIn(running, 'bob@example.org');
  const files = [await upload(ada, 'mine'), await upload(bob, 'his')].map((sha256, index) => ({
    name: `${index}.txt`,
    sha256,
    sizeBytes: 4,
    mimeType: 'text/plain',
  }));
  const threadId = randomUUID();
  const start = { id: threadId, message: { content: 'Read.' }, files, run: {} };
  expect((await ada.send('POST', '/v1/threads/start', start)).status).toBe(201);
  workspace = { accountId: ada.accountId, threadId };
  expect(seenByAgents()).toContain('0.txt');
  expect(seenByAgents().filter((path) => path.endsWith('1.txt'))).toEqual([]);
});

it('keeps what a draft names, for as long as it does', async () => {
  const file = await attach('for later');
  const attachments = [{ ...file, mimeType: 'text/csv', size: 9 }];
  const options = { calibre: null, permMode: null, effort: null };
  const draft = { text: '', attachments, options };
  await ada.send('PUT', `/v1/drafts/${workspace.threadId}`, draft);
  running.service.clock.advance(48 * 60 * 60 * 1000);
  sweepContents(running.service);
  expect(await (await asset(file.relPath)).text()).toBe('for later');
});
