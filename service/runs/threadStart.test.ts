import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import type { ThreadStartResult } from '#lib/bridge/channels/threadStart.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
  ada = await signIn(service);
});
afterAll(() => service.stop());

const start = (more: object = {}, person = ada) =>
  person.json('POST', '/v1/threads/start', {
    id: crypto.randomUUID(),
    message: { content: ' How do volcanoes form? ' },
    run: { locale: 'en', reasoning_effort: null, permissionMode: null },
    ...more,
  }) as Promise<ThreadStartResult>;
const threadCount = async () => ((await ada.json('GET', '/v1/threads')) as unknown[]).length;

describe('starting a conversation', () => {
  it('makes the thread, its message and its run together, and only once', async () => {
    const before = await threadCount();
    const draft = { text: '?', attachments: [], options: DEFAULTS };
    const { etag } = (await ada.json('PUT', '/v1/drafts/start', draft)) as { etag: string };
    const id = crypto.randomUUID();
    const started = await start({ id, draftEtag: etag });
    expect(started).toMatchObject({ threadId: id, title: 'How do volcanoes form' });
    expect(await start({ id })).toEqual(started);
    expect(await threadCount()).toBe(before + 1);
    expect(await ada.json('GET', `/v1/thread/${id}/runs`)).toMatchObject([{ id: started.runId }]);
    const messages = (await ada.json('GET', `/v1/thread/${id}/messages`)) as object[];
    expect(messages.at(-1)).toMatchObject({
      messageId: started.messageId,
      content: ' How do volcanoes form? ',
    });
    expect(await ada.json('GET', '/v1/drafts/start')).toBeNull();
  });

  it('keeps the thread and its message when the run is refused', async () => {
    const refused = await start({ run: { modelOverride: 'huge' }, title: 'Volcanoes' });
    expect(refused).toMatchObject({
      title: 'Volcanoes',
      runId: null,
      runRefused: { status: 422, reason: 'model_not_allowed' },
    });
    expect(await ada.json('GET', `/v1/thread/${refused.threadId}/messages`)).toHaveLength(1);
  });

  it.each([
    { wrong: 'a project that is not there', more: { projectId: 'none' }, status: 404 },
    { wrong: 'an artefact that is not there', more: { attachDocument: 'none' }, status: 404 },
    { wrong: 'no words', more: { message: { content: ' ' } }, status: 400 },
    { wrong: 'an id that anybody could guess', more: { id: '1' }, status: 400 },
  ])('makes nothing of $wrong', async ({ more, status }) => {
    const before = await threadCount();
    expect(await start(more)).toMatchObject({ status });
    expect(await threadCount()).toBe(before);
  });

  it('shows nothing of a thread that has the same id for somebody else', async () => {
    const { threadId: id } = await start();
    const bob = await signIn(service, 'bob@example.org');
    const { runId } = await start({ id, run: { modelOverride: 'huge' } }, bob);
    expect(runId).toBeNull();
    expect(await bob.json('GET', `/v1/thread/${id}/events`)).toEqual([]);
    expect(await bob.json('GET', `/v1/thread/${id}/messages`)).toHaveLength(1);
  });
});

const DEFAULTS = { calibre: null, permMode: null, effort: null };
