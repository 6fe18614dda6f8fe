import { afterAll, beforeAll, expect, it } from 'vitest';
import type { Draft } from '#lib/bridge/channels/drafts.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let key: string;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
  ({ id: key } = (await ada.json('POST', '/v1/threads', {})) as { id: string });
});
afterAll(() => service.stop());

const draftOf = (text: string): Draft => ({
  text,
  attachments: [],
  options: { calibre: 'max', permMode: null, effort: null },
});
const put = (text: string, condition: HeadersInit, of = key) =>
  ada.json('PUT', `/v1/drafts/${of}`, draftOf(text), condition) as Promise<{ etag: string }>;
const CREATE = { 'If-None-Match': '*' };

it('keeps one draft a composer, and refuses a write on an older version of it', async () => {
  expect(await ada.json('GET', `/v1/drafts/${key}`)).toBeNull();
  const { etag } = await put('Hel', CREATE);
  const next = await put('Hello', { 'If-Match': `"${etag}"` });
  expect(await put('Other', { 'If-Match': `"${etag}"` })).toMatchObject({ status: 412 });
  expect(await put('Other', CREATE)).toMatchObject({ status: 412 });
  expect(await ada.json('GET', `/v1/drafts/${key}`)).toMatchObject({
    etag: next.etag,
    draft: { ...draftOf('Hello'), updatedAt: expect.any(String) },
  });

  const remove = (condition: string) =>
    ada.send('DELETE', `/v1/drafts/${key}`, undefined, { 'If-Match': `"${condition}"` });
  expect((await remove(etag)).status).toBe(412);
  expect((await remove(next.etag)).status).toBe(200);
  expect((await remove(next.etag)).status).toBe(200);
  expect(await ada.json('GET', `/v1/drafts/${key}`)).toBeNull();
});

it('has no draft for a composer that is not there, nor for another person', async () => {
  expect(await put('?', CREATE, 'nowhere')).toMatchObject({ status: 404 });
  expect(await put('?', CREATE, 'start:nowhere')).toMatchObject({ status: 404 });
  await put('My own', CREATE, 'start');
  const bob = await signIn(service, 'bob@example.org');
  expect(await bob.json('GET', '/v1/drafts/start')).toBeNull();
});

it('goes with the message that was sent from it, unless it was written on since', async () => {
  const send = (draftEtag: string) =>
    ada.json('POST', '/v1/runs', { threadId: key, objective: 'Bees', locale: 'en', draftEtag });
  const first = await put('Bees', CREATE);
  await put('Bees and honey', { 'If-Match': `"${first.etag}"` });
  await send(first.etag);
  const kept = (await ada.json('GET', `/v1/drafts/${key}`)) as { etag: string };
  expect(kept).toMatchObject({ draft: { text: 'Bees and honey' } });
  await send(kept.etag);
  expect(await ada.json('GET', `/v1/drafts/${key}`)).toBeNull();
});
