import { openZip } from '@dovrane/engines/office/zip.ts';
import { afterEach, expect, it } from 'vitest';
import { LESSON_FILE, LESSON_RECORD } from '#lib/bridge/wire/lessonFiles.ts';
import { filesOfArtifact } from '../../artifacts/artifacts.ts';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService } from '../../testService.ts';

let running: RunningService;
afterEach(() => running.stop());

it('gives what was deleted in a lesson only to those who may write it', async () => {
  running = await startTestService();
  const ada = await signIn(running);
  const bob = await signIn(running, 'bob@example.com');
  const wish = { kind: 'dvf', title: 'Bees', template: 'explain', language: 'en' };
  const { id } = Object(await ada.json('POST', '/v1/library-artifacts', wish));
  const asset = (path: string) => `/v1/library-artifacts/${id}/asset/${path}`;
  expect(await ada.json('GET', asset(LESSON_FILE))).toMatchObject({
    title: '',
    locale: 'en',
    sections: [{ title: 'What is it about?' }, {}, {}],
  });
  // The first who enters its room has the service begin the record.
  expect((await ada.send('GET', `/v1/artifact/${id}/room`)).status).toBe(200);
  expect((await ada.send('GET', asset(LESSON_RECORD))).status).toBe(200);

  const target = { targetType: 'artifact', targetId: id, permission: 'viewer', password: null };
  const link = { ...target, expiresAt: null, downloadAllowed: true };
  const { shareId } = Object(await ada.json('POST', '/v1/shares', link));
  await ada.json('POST', `/v1/shares/${shareId}/publish`);
  await bob.json('POST', `/api/share/${shareId}/join`, {});
  const copy = Object(
    await bob.json('POST', `/v1/library-artifacts/${id}/duplicate`, { targetProjectId: null }),
  );
  const archive = { select: { artifactIds: [id], folderIds: [] }, locale: 'en' };
  const { href } = Object(await ada.json('POST', '/v1/library/archive', archive));
  const packed = await (await ada.send('GET', href)).arrayBuffer();
  const manifest = Object(await bob.json('GET', `/v1/library-artifacts/${id}/manifest`));
  const pathsOf = (files: readonly { path: string }[]) => files.map(({ path }) => path);
  const seen: Record<string, readonly string[]> = {
    'a copy': pathsOf(filesOfArtifact(running.service, copy.id)),
    'an archive': openZip(new Uint8Array(packed)).map(({ name }) => name.replace(/^Bees\//, '')),
    'the list of files': manifest.files.map(({ relPath }: { relPath: string }) => relPath),
  };
  for (const [where, paths] of Object.entries(seen)) {
    expect([where, paths.includes(LESSON_FILE), paths.includes(LESSON_RECORD)]).toEqual([
      where,
      true,
      false,
    ]);
  }
  const byLink = (path: string) => fetch(`${running.address}/api/share/${shareId}/asset/${path}`);
  expect((await byLink(LESSON_FILE)).status).toBe(200);
  expect((await byLink(LESSON_RECORD)).status).toBe(404);
  expect((await bob.send('GET', asset(LESSON_RECORD))).status).toBe(404);
});
