import { afterAll, beforeAll, expect, it } from 'vitest';
import type { ActingCall } from '../../area/tool.ts';
import { findArtifact, makeArtifact } from '../../artifacts/artifacts.ts';
import { foldersOf } from '../../artifacts/folders.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { libraryTools } from './libraryTools.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

it.each([
  [
    'en',
    'Find the letter in my library',
    /\[Letter to the neighbours\]\(\/artifact\/.+Street party/,
  ],
  ['en', 'Can you look for the tides in my files?', /tides/],
  ['de', 'Suche in meiner Bibliothek nach Elefanten', /«elefanten» in keiner Datei/],
])('answers in %s: %s', async (locale, objective, answer) => {
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  await ada.json('POST', '/v1/runs', { threadId, objective, locale });
  const last = async () => Object(await ada.json('GET', `/v1/thread/${threadId}/messages`))[0];
  await expect.poll(last).toMatchObject({
    role: 'assistant',
    content: expect.stringMatching(answer),
  });
});

it('files what a conversation has made, and nothing else', async () => {
  const { service } = running;
  const { accountId } = ada;
  const run = { id: 'run', accountId, threadId: 'thread', locale: 'en', untrusted: false } as const;
  const keep = () => true;
  const call: ActingCall = { service, run, stepId: '', keep, stopped: service.stopping };
  const file = async (artifact: string) => {
    const act = libraryTools.put_into_folder.act(call, { artifact, title: 'Réports' });
    const result = await act;
    result.store?.();
    return result.ok;
  };
  const own = { ownerId: accountId, kind: 'document', title: 'Report' };
  const made = makeArtifact(service, { ...own, originThreadId: 'thread' });
  const other = makeArtifact(service, own);
  expect([await file(made.id), await file(made.id), await file(other.id)]).toEqual([
    true,
    true,
    false,
  ]);
  const folders = foldersOf(service, accountId).filter(({ name }) => name === 'Réports');
  expect(folders).toHaveLength(1);
  expect(findArtifact(service, made.id)?.folderId).toBe(folders[0]?.id);
  expect(findArtifact(service, other.id)?.folderId).toBeNull();
});
