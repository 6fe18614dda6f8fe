import { existsSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import {
  findFile,
  moveFile,
  readText,
  removeFile,
  writeFile,
  type Workspace,
} from './threadFiles.ts';
import { threads } from './threads.ts';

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
    etag: sha256,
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

it('says why there is no file, and that it may come only while an agent works', async () => {
  const { service } = running;
  const why = async (path: string) => {
    const [read, state] = await Promise.all([asset(path), asset(`${path}?meta=1`)]);
    const answers = [await read.json(), await state.json()];
    expect(answers[0].reason).toBe(answers[1].reason);
    return answers[0].reason;
  };
  expect(await why('a.md')).toBe('not-addressable-here');
  expect(await why('node_modules/a.js')).toBe('not-kept-by-the-thread');
  const { accountId, threadId } = workspace;
  threads.change(service, accountId, threadId, (thread) => ({ ...thread, status: 'running' }));
  expect(await why('a.md')).toBe('not-pushed-yet');
});

it('keeps what everybody wrote, and writes over no version that the person has not seen', async () => {
  const address = `/v1/thread/${workspace.threadId}/files`;
  const { sha256 } = write('plan.md', 'One\n');
  const put = (content: string, etag: string) =>
    ada.json(
      'PUT',
      `${address}/asset/plan.md`,
      { content, label: 'viewer_edit' },
      {
        'if-match': `"${etag}"`,
      },
    );
  const first = Object(await put('One, two\n', sha256));
  expect(await put('One!\n', sha256)).toMatchObject({ reason: 'etag_mismatch' });
  const second = Object(await put('One, two, three\n', first.etag));
  write('plan.md', 'All\n');
  // What the person writes now follows on an agent's text, and is an entry of its own.
  await put('All!\n', findFile(running.service, workspace, 'plan.md')?.sha256 ?? '');
  moveFile(running.service, workspace, 'plan.md', 'plans/a b.md');

  const { entries } = Object(await ada.json('GET', `${address}/writes/plans/a%20b.md`));
  expect(entries).toMatchObject([
    { role: 'user_edit', label: 'viewer_edit', contentLength: 5 },
    { role: null },
    { role: 'user_edit', contentLength: second.bytes },
    { role: null },
  ]);
  const operation = `/v1/file-operations/${entries[2].opId}`;
  const text = { ok: true, content: 'One, two, three\n', truncated: false };
  expect(await ada.json('GET', operation)).toEqual(text);
  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', operation)).status).toBe(404);
  removeFile(running.service, workspace, 'plans/a b.md');
  expect((await ada.send('GET', operation)).status).toBe(404);
});

it('reads the accents of older programs, and of those that mark their texts', () => {
  for (const bytes of [Buffer.from('Zürich', 'latin1'), Buffer.from('\uFEFFZürich')]) {
    writeFile(running.service, workspace, 'notes.txt', bytes);
    expect(readText(running.service, workspace, 'notes.txt')).toBe('\uFEFFZürich');
  }
});

it('keeps no contents that no file has or had, and says when one is missing', async () => {
  const data = mkdtempSync(join(tmpdir(), 'dovrane-files-'));
  const contents = join(data, 'files');
  const first = await startTestService({ data });
  const { accountId, json } = await signIn(first);
  const { id: threadId } = (await json('POST', '/v1/threads', {})) as { id: string };
  const old = writeFile(first.service, { accountId, threadId }, 'a.md', 'old');
  const { sha256 } = writeFile(first.service, { accountId, threadId }, 'a.md', 'new');
  const gone = writeFile(first.service, { accountId, threadId }, 'b.md', 'gone');
  removeFile(first.service, { accountId, threadId }, 'b.md');
  writeFileSync(join(contents, 'half.part'), 'ne');
  await first.stop();

  const second = await startTestService({ data });
  const names = [old.sha256, sha256, gone.sha256, 'half.part'];
  const kept = names.filter((name) => existsSync(join(contents, name)));
  expect(kept).toEqual([old.sha256, sha256]);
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
