import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { testContext } from '#lib/runs/testContext.ts';
import { ThreadFeed } from '#lib/runs/threadFeed.ts';
import { artifactFor } from '../artifacts/handedFiles.ts';
import { hasContent } from '../common/contents.ts';
import { agreeTo } from '../runs/testAnswers.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { bringBack, deleteFile } from './deletedFiles.ts';
import { listWrites } from './files/fileWrites.ts';
import { findFile, readText, writeFile } from './threadFiles.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let place: { accountId: string; threadId: string };
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  place = { accountId: ada.accountId, threadId };
});
afterAll(() => running.stop());

const DAY = 24 * 60 * 60_000;

it('brings a file back with its earlier states, and beside what stands there by now', () => {
  const { service } = running;
  for (const text of ['one', 'two']) writeFile(service, place, 'notes/a.md', text);
  deleteFile(service, place, 'notes/a.md', 'step');
  expect(findFile(service, place, 'notes/a.md')).toBeUndefined();
  writeFile(service, place, 'notes/a.md', 'new');
  expect(bringBack(service, place, 'step')).toBe('notes/a-2.md');
  expect(readText(service, place, 'notes/a-2.md')).toBe('two');
  expect(listWrites(service, { ...place, path: 'notes/a-2.md' }, 10)).toHaveLength(2);
  expect(bringBack(service, place, 'step')).toBeUndefined();
});

it.each([
  ['is the same again as the artefact that was made of it', 'one', 'two'],
  ['is what it was when the artefact has gone on without it', 'changed', 'changed'],
])('%s', async (_, meanwhile, last) => {
  const { service } = running;
  const path = `${meanwhile}.md`;
  writeFile(service, place, path, 'one');
  const { id } = artifactFor(service, place, path, { kind: 'person', id: ada.accountId }) ?? {};
  const address = `/v1/library-artifacts/${id}/asset/${path}`;
  deleteFile(service, place, path, path);
  const contentBase64 = Buffer.from(meanwhile).toString('base64');
  await ada.send('PUT', address, { contentBase64 });
  bringBack(service, place, path);
  expect(readText(service, place, path)).toBe('one');
  writeFile(service, place, path, 'two');
  expect(await (await ada.send('GET', address)).text()).toBe(last);
});

it('is undone from the line of the conversation, which says so after every reload, for 30 days', async () => {
  const { threadId } = place;
  const asked = { threadId, objective: '/play toolCards', locale: 'en' };
  const { id } = Object(await ada.json('POST', '/v1/runs', asked));
  await expect
    .poll(async () => {
      const { interrupts } = Object(await ada.json('GET', `/v1/run/${id}/interrupts`));
      for (const { interruptId, payload } of interrupts) {
        const response = { interruptId, ...agreeTo(payload) };
        await ada.send('POST', `/v1/run/${id}/resolve`, { response });
      }
      return Object(await ada.json('GET', `/v1/run/${id}`)).status;
    })
    .toBe('completed');
  const rowOfDeletion = async () => {
    const feed = new ThreadFeed({ ...testContext, threadId });
    const messages = (await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[];
    const events = (await ada.json('GET', `/v1/thread/${threadId}/events`)) as RunEvent[];
    feed.read({ messages, events });
    return feed.layOut().find((row) => row.kind === 'fileop' && row.action === 'delete');
  };
  const row = await rowOfDeletion();
  const until = Date.now() + 30 * DAY;
  const { keptUntil = '' } = (row?.kind === 'fileop' && row.facts) || {};
  expect(Math.abs(Date.parse(keptUntil) - until)).toBeLessThan(DAY);

  const back = `/v1/run/${id}/deleted-files/${row?.id}/restore`;
  const eve = await signIn(running, 'eve@example.org');
  expect((await eve.send('POST', back)).status).toBe(404);
  expect(await ada.json('POST', back)).toEqual({ path: 'notes.md' });
  expect(await rowOfDeletion()).toMatchObject({ broughtBackTo: 'notes.md' });
  // A page that looks at the run later still hears that it has ended.
  const stream = await ada.send('GET', `/v1/run/${id}/stream`);
  expect(await stream.text()).toMatch(/event: end/);
  expect((await ada.send('POST', back)).status).toBe(410);
});

it('lets go for good of what nobody has brought back in time', async () => {
  const data = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  const first = await startTestService({ data });
  const { accountId } = await signIn(first);
  const sha256 = writeFile(first.service, { ...place, accountId }, 'late.md', 'Only here').sha256;
  deleteFile(first.service, { ...place, accountId }, 'late.md', 'late');
  first.service.database.sql.run`UPDATE deleted_files SET deleted_at = ${Date.now() - 31 * DAY}`;
  expect(bringBack(first.service, { ...place, accountId }, 'late')).toBeUndefined();
  await first.stop();
  const next = await startTestService({ data });
  expect(hasContent(next.service, sha256)).toBe(false);
  await next.stop();
  rmSync(data, { recursive: true });
});
