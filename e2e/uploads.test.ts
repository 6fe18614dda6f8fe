import { createHash } from 'node:crypto';
import type { Page, Request } from '@playwright/test';
import * as v from 'valibot';
import { begin, expectEachOnce } from './conversation.ts';
import { expect, test } from './journey.ts';

const SIZE = 20_000_000;
const attachmentSchema = v.object({
  name: v.string(),
  mimeType: v.string(),
  size: v.number(),
  sha256: v.string(),
  relPath: v.string(),
});
type Attachment = v.InferOutput<typeof attachmentSchema>;

const threadOf = (address: string) => new URL(address).pathname.split('/').at(-1) ?? '';

/** Hands a large table over to a conversation, as its composer does. */
async function upload(page: Page, threadId: string): Promise<Attachment> {
  const answer = await page.evaluate(
    async ({ threadId, size }) => {
      const bytes = new Uint8Array(size).map((_, index) => index % 251).buffer;
      const file = { bytes, name: 'measurements.csv', mimeType: 'text/csv', threadId };
      return window.dovrane?.invoke('attachment:upload', file);
    },
    { threadId, size: SIZE },
  );
  return v.parse(v.object({ ok: v.literal(true), attachment: attachmentSchema }), answer)
    .attachment;
}

const send = (page: Page, threadId: string, attachment: Attachment) =>
  page.evaluate(
    async (run) => {
      await window.dovrane?.invoke('agent:start', run);
    },
    { threadId, objective: 'What stands in it?', attachments: [attachment] },
  );

/** The files of a conversation, as lists and agents see them. */
async function uploadsIn(page: Page, threadId: string): Promise<string[]> {
  const answer = await page.request.get(`/v1/thread/${threadId}/files`);
  const schema = v.object({ files: v.array(v.object({ relPath: v.string() })) });
  return v.parse(schema, await answer.json()).files.map(({ relPath }) => relPath);
}

const CONTENT = '/v1/sync/blobs/content/*';

const isUpload = (request: Request) => request.method() === 'PUT';

async function uploadBegins(page: Page): Promise<void> {
  await page.waitForRequest(isUpload);
  // The first megabytes are on their way.
  await page.waitForTimeout(500);
}

/** Breaks the line of an upload. A browser first tries every connection that it has open. */
async function cutUpload(page: Page): Promise<void> {
  const lost = page.waitForEvent('requestfailed', isUpload).then(() => true);
  do await page.request.post('/test/streams/end', { data: { path: CONTENT } });
  while (!(await Promise.race([lost, page.waitForTimeout(200)])));
}

test('a file arrives whole though the network goes and the service starts anew', async ({
  signedIn: page,
  context,
  service,
}) => {
  const threadId = threadOf(await begin(page, 'How do I learn to read music?'));
  await expectEachOnce(page);
  // The service waits before it reads an upload: time for something to go wrong.
  await page.request.post('/test/faults', { data: { path: CONTENT, delayMs: 3000, count: 20 } });
  const uploading = upload(page, threadId);
  await uploadBegins(page);
  await context.setOffline(true);
  await cutUpload(page);
  const again = uploadBegins(page);
  await context.setOffline(false);
  await again;
  const restart = service.restart('kill');
  // However long the service takes to start, it is there when the page tries again.
  await context.setOffline(true);
  await restart;
  const verifying = { path: '/v1/sync/blobs/confirm/*', says: { state: 'verifying' } };
  await page.request.post('/test/faults', { data: verifying });
  const look = page.waitForRequest(/\/blobs\/[\da-f]{64}$/);
  await context.setOffline(false);
  const attachment = await uploading;
  expect((await look).headers()['prefer']).toBe('wait=20');

  expect(await uploadsIn(page, threadId)).toEqual([]);
  await send(page, threadId, attachment);
  await expect.poll(() => uploadsIn(page, threadId)).toEqual([attachment.name]);
  const address = `/v1/thread/${threadId}/files/asset/${attachment.relPath}`;
  const bytes = await (await page.request.get(address)).body();
  expect(bytes).toHaveLength(SIZE);
  expect(createHash('sha256').update(bytes).digest('hex')).toBe(attachment.sha256);
});

test('one file that two browsers send at once is there once', async ({
  signedIn: desk,
  browser,
  baseURL,
}) => {
  const address = await begin(desk, 'How do I learn to read music?');
  const threadId = threadOf(address);
  const storageState = await desk.context().storageState();
  const other = await browser.newContext({ storageState, ...(baseURL && { baseURL }) });
  const laptop = await other.newPage();
  await laptop.goto(address);
  await expectEachOnce(laptop);
  const pages = [desk, laptop];
  const attachments = await Promise.all(pages.map((page) => upload(page, threadId)));
  await Promise.all(
    attachments.map((attachment, index) => send(pages[index] ?? desk, threadId, attachment)),
  );
  await expect.poll(() => uploadsIn(desk, threadId)).toEqual(['measurements.csv']);
  await expectEachOnce(desk);
  await other.close();
});
