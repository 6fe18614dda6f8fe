import { createHash, randomBytes } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { request } from 'node:http';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { LARGEST_FILE } from '#lib/bridge/files/blobRoutes.ts';
import { sweepContents } from '../common/contents.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const digestOf = (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex');
const stored = () => readdirSync(join(running.data, 'files'));

function addressFor(person: Person, sha256: string, sizeBytes: number) {
  const blob = { sha256, sizeBytes, mimeType: 'image/png' };
  return person.json('POST', '/v1/sync/blobs/upload-url', blob) as Promise<{ uploadUrl: string }>;
}

const put = (person: Person, address: string, body: Uint8Array<ArrayBuffer>) =>
  fetch(address, { method: 'PUT', headers: { cookie: person.cookie }, body });

const missing = async (person: Person, sha256: string) =>
  person.json('POST', '/v1/sync/blobs/check', { shas: [sha256] });

it('takes a file once, and gives nobody a stranger’s by its digest', async () => {
  const before = stored();
  const bytes = randomBytes(300_000);
  const sha256 = digestOf(bytes);
  expect(await missing(ada, sha256)).toEqual({ missing: [sha256] });
  // Two browsers of hers send it at the same time.
  const [one, other] = [
    await addressFor(ada, sha256, bytes.length),
    await addressFor(ada, sha256, bytes.length),
  ];
  const sent = await Promise.all([one, other].map(({ uploadUrl }) => put(ada, uploadUrl, bytes)));
  expect(sent.map(({ status }) => status)).toEqual([204, 204]);
  expect(await ada.json('POST', `/v1/sync/blobs/confirm/${sha256}`, {})).toMatchObject({
    state: 'stored',
    sizeBytes: bytes.length,
  });
  expect(await missing(ada, sha256)).toEqual({ missing: [] });
  expect(stored().toSorted()).toEqual([...before, sha256].toSorted());

  const bob = await signIn(running, 'bob@example.org');
  expect(await missing(bob, sha256)).toEqual({ missing: [sha256] });
  expect((await put(bob, one.uploadUrl, bytes)).status).toBe(403);
  const { id } = (await bob.json('POST', '/v1/threads', {})) as { id: string };
  const file = { relPath: 'uploads/a.png', sha256, sizeBytes: 1, mimeType: 'image/png' };
  expect(await bob.json('POST', `/v1/thread/${id}/files`, file)).toMatchObject({ status: 404 });
});

it('keeps nothing of other bytes than were announced, nor of a line that broke', async () => {
  const before = stored();
  const [wrong, right] = [randomBytes(500_000), randomBytes(500_000)];
  const sha256 = digestOf(right);
  const { uploadUrl } = await addressFor(ada, sha256, right.length);
  expect((await put(ada, uploadUrl, wrong)).status).toBe(204);
  expect(await ada.json('POST', `/v1/sync/blobs/confirm/${sha256}`, {})).toMatchObject({
    status: 422,
    reason: 'blob_digest_mismatch',
  });
  expect((await put(ada, uploadUrl, right.subarray(1))).status).toBe(400);

  const headers = { cookie: ada.cookie, 'content-length': right.length };
  const broken = request(uploadUrl, { method: 'PUT', headers });
  broken.on('error', () => {});
  broken.write(right.subarray(0, 400_000));
  await vi.waitFor(() => expect(stored()).toHaveLength(before.length + 1));
  broken.destroy();
  await vi.waitFor(() => expect(stored()).toEqual(before));
  expect(await missing(ada, sha256)).toEqual({ missing: [sha256] });

  const refusal = await addressFor(ada, sha256, LARGEST_FILE + 1);
  expect(refusal).toMatchObject({ status: 413, reason: 'file_too_large' });
});

it('spares for a day what no message names yet', async () => {
  const bytes = randomBytes(10);
  const sha256 = digestOf(bytes);
  const { uploadUrl } = await addressFor(ada, sha256, bytes.length);
  await put(ada, uploadUrl, bytes);
  sweepContents(running.service);
  expect(stored()).toContain(sha256);
  running.service.clock.advance(25 * 60 * 60 * 1000);
  sweepContents(running.service);
  expect(stored()).not.toContain(sha256);
  expect(await missing(ada, sha256)).toEqual({ missing: [sha256] });
});
