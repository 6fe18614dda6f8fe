import { randomUUID } from 'node:crypto';
import sharp from 'sharp';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { uploadPlace } from '#lib/bridge/wire/uploadPlace.ts';
import { startTestModel, type ModelRequest, type Reply, type TestModel } from '../testModel.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { writeFile } from '../threads/threadFiles.ts';

let answer: (request: ModelRequest) => Reply;
let model: TestModel;
let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeEach(async () => {
  model = await startTestModel((request) => answer(request));
  service = await startTestService({ model: { address: model.address } });
  ada = await signIn(service);
});
afterEach(async () => {
  await service.stop();
  model.stop();
});

/** Sends a photograph in a conversation of its own, and waits until the run has ended. */
async function sendPicture(): Promise<string> {
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  const photograph = { width: 3000, height: 1500, channels: 3, background: 'red' } as const;
  const bytes = await sharp({ create: photograph }).jpeg().toBuffer();
  const place = { accountId: ada.accountId, threadId };
  const { sha256, size } = writeFile(service.service, place, 'draft', bytes);
  const relPath = uploadPlace(sha256, 'see.jpg');
  writeFile(service.service, place, relPath, bytes);
  const attachments = [{ name: 'see.jpg', mimeType: 'image/jpeg', sha256, size, relPath }];
  const asked = { id: randomUUID(), threadId, objective: 'What is it?', locale: 'en', attachments };
  const { id } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  const status = async () =>
    ((await ada.json('GET', `/v1/run/${id}`)) as { status: string }).status;
  await expect.poll(status).not.toMatch(/queued|in_progress/);
  return await status();
}

const shownIn = (request: ModelRequest | undefined) =>
  request?.messages.flatMap((message) => ('shown' in message ? message.shown : [])) ?? [];

it('shows a model the pictures that come with a message, scaled', async () => {
  answer = () => ['Red.'];
  expect(await sendPicture()).toBe('completed');
  const [url = '', ...others] = shownIn(model.requests[0]);
  expect(others).toEqual([]);
  const [, base64 = ''] = url.split('data:image/jpeg;base64,');
  const { width, height } = await sharp(Buffer.from(base64, 'base64')).metadata();
  expect([width, height]).toEqual([1024, 512]);
});

it('shows a model a picture of the conversation at which it wants to look', async () => {
  answer = ({ messages }) =>
    messages.some(({ role }) => role === 'tool')
      ? ['Red.']
      : [{ call: 'view', args: { path: 'draft.png' } }];
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  const square = { width: 20, height: 20, channels: 3, background: 'red' } as const;
  const place = { accountId: ada.accountId, threadId };
  writeFile(service.service, place, 'draft.png', await sharp({ create: square }).png().toBuffer());
  const asked = { threadId, objective: 'Which colour has the draft?' };
  await ada.json('POST', '/v1/runs', asked);
  await expect.poll(() => model.requests.length).toBe(2);
  expect(model.requests.map((request) => shownIn(request).length)).toEqual([0, 1]);
});

it.each([
  [500, 'image input is not supported - hint: you may need to provide the mmproj'],
  [400, 'Invalid content type. image_url is only supported by certain models.'],
  [422, 'messages.1.content: Input should be a valid string'],
  [400, 'unknown variant `image_url`, expected `text`'],
])('learns once that a model takes none: %i %s', async (status, message) => {
  answer = (request) =>
    shownIn(request).length > 0
      ? { status, body: JSON.stringify({ error: { message } }) }
      : ['I cannot see it.'];
  expect(await sendPicture()).toBe('completed');
  expect(await sendPicture()).toBe('completed');
  expect(model.requests.map((request) => shownIn(request).length)).toEqual([1, 0, 0]);
  expect(model.requests[1]?.messages.at(-1)?.content).toMatch(/do not see all pictures/);
});

it('goes on without a picture that cannot be read there, and shows the next one', async () => {
  answer = (request) =>
    shownIn(request).length > 0 ? { status: 400, body: 'Could not process it' } : ['Hm.'];
  expect(await sendPicture()).toBe('completed');
  expect(await sendPicture()).toBe('completed');
  expect(model.requests.map((request) => shownIn(request).length)).toEqual([1, 0, 1, 0]);
});
