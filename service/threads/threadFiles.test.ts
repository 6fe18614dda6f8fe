import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { findFile, moveFile, removeFile, writeFile, type Workspace } from './threadFiles.ts';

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

const write = (path: string, text: string) => writeFile(running.service, workspace, path, text);
const asset = (path: string, person = ada, headers?: HeadersInit) =>
  person.send('GET', `/v1/thread/${workspace.threadId}/files/asset/${path}`, undefined, headers);

it('serves a file to its person, in each way that pages ask for it', async () => {
  const { sha256, writtenAt } = write('notes/a b.md', 'Grüezi');
  const plain = await asset('notes/a%20b.md');
  expect(plain.headers.get('content-type')).toBe('text/markdown; charset=utf-8');
  expect(await plain.text()).toBe('Grüezi');
  const known = { 'if-none-match': `"${sha256}"` };
  expect((await asset('notes/a%20b.md', ada, known)).status).toBe(304);

  const saved = await asset('notes/a%20b.md?download=1');
  expect(saved.headers.get('content-disposition')).toBe("attachment; filename*=UTF-8''a%20b.md");
  const dataUrl = `data:text/markdown;base64,${Buffer.from('Grüezi').toString('base64')}`;
  expect(await (await asset('notes/a%20b.md?encode=dataurl')).json()).toEqual({
    ok: true,
    dataUrl,
  });
  const state = { ok: true, exists: true, bytes: 7, mtimeMs: writtenAt };
  expect(await (await asset('notes/a%20b.md?meta=1')).json()).toEqual(state);
  expect(await (await asset('b.md?meta=1')).json()).toMatchObject({ exists: false, bytes: 0 });

  const bob = await signIn(running, 'bob@example.org');
  expect((await asset('notes/a%20b.md', bob)).status).toBe(404);
  expect((await asset('notes/a%20b.md?meta=1', bob)).status).toBe(404);
});

it('lets a page that an agent wrote run as a stranger only', async () => {
  write('page.html', '<script>fetch("/v1/session")</script>');
  write('picture.svg', '<svg xmlns="http://www.w3.org/2000/svg"/>');
  for (const path of ['page.html', 'picture.svg']) {
    const policy = (await asset(path)).headers.get('content-security-policy') ?? '';
    expect(policy).toMatch(/^sandbox /);
    expect(policy).not.toContain('allow-same-origin');
  }
});

it('lists the files page by page', async () => {
  for (const path of ['b.md', '01.md', '1.md']) write(path, path);
  const address = `/v1/thread/${workspace.threadId}/files?limit=2`;
  const first = await ada.send('GET', address);
  const rows = [{ relPath: '01.md', sizeBytes: 5, mimeType: 'text/markdown' }, { relPath: '1.md' }];
  expect(await first.json()).toMatchObject({ files: rows, total: 3 });
  const after = nextCursorOf(first.headers.get('link'));
  const second = await ada.send('GET', `${address}&after=${after}`);
  expect(await second.json()).toMatchObject({ files: [{ relPath: 'b.md' }], total: 3 });
  expect(second.headers.get('link')).toBeNull();
});

it.each(['../a', 'a/../../b', '/etc/passwd', 'a//b', 'C:\\a', '', 'a'.repeat(1025)])(
  'lets no file be called %j',
  (path) => {
    expect(() => write(path, 'x')).toThrow('No file may be called');
    write('a.md', 'x');
    expect(() => moveFile(running.service, workspace, 'a.md', path)).toThrow('may be called');
  },
);

it('takes back a write with the transaction that it belongs to', () => {
  const { service } = running;
  const before = write('a.md', 'first');
  expect(() =>
    service.database.transaction(() => {
      write('a.md', 'second');
      write('b.md', 'new');
      removeFile(service, workspace, 'a.md');
      throw new Error('The power fails');
    }),
  ).toThrow('The power fails');
  expect(findFile(service, workspace, 'a.md')).toEqual(before);
  expect(findFile(service, workspace, 'b.md')).toBeUndefined();
});

it('keeps no contents that no file has, and says when one is missing', async () => {
  const data = mkdtempSync(join(tmpdir(), 'dovrane-files-'));
  const contents = join(data, 'files');
  const first = await startTestService({ data });
  const { accountId, json } = await signIn(first);
  const { id: threadId } = (await json('POST', '/v1/threads', {})) as { id: string };
  writeFile(first.service, { accountId, threadId }, 'a.md', 'old');
  const { sha256 } = writeFile(first.service, { accountId, threadId }, 'a.md', 'new');
  writeFileSync(join(contents, 'half.part'), 'ne');
  await first.stop();

  const second = await startTestService({ data });
  expect(readdirSync(contents)).toEqual([sha256]);
  rmSync(join(contents, sha256));
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  const person = await signIn(second);
  const answer = await person.json('GET', `/v1/thread/${threadId}/files/asset/a.md`);
  expect(answer).toMatchObject({ reason: 'storage-unreachable' });
  expect(complaint).toHaveBeenCalledOnce();
  complaint.mockRestore();
  await second.stop();
  rmSync(data, { recursive: true });
});
