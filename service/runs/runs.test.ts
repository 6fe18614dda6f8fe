import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import type { PayloadOfEvent } from '#lib/bridge/access/bridgeEvents.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { fetchConnector } from '#lib/bridge/live/connector.ts';
import { followEventStream } from '#lib/bridge/live/eventStream.ts';
import type { Fragment } from '#lib/bridge/runs/runFrames.ts';
import { RunWatcher } from '#lib/bridge/runs/runWatcher.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { removeThread } from '../threads/removal.ts';
import { listFiles } from '../threads/threadFiles.ts';
import { openAgents } from './agents.ts';
import { framesAfter } from './runLog.ts';

describe('a service that is killed in the middle of a run', () => {
  const data = mkdtempSync(join(tmpdir(), 'dovrane-runs-'));
  let child: ChildProcess | undefined;
  let cookie: string;
  beforeAll(async () => {
    const before = await startTestService({ data });
    ({ cookie } = await signIn(before));
    await before.stop();
  });

  /** The real program, so that killing it leaves only what was stored. */
  const start = async (port: string) => {
    const main = join(import.meta.dirname, '..', 'main.ts');
    const service = spawn(process.execPath, [main, '--port', port, '--data', data]);
    child = service;
    const [greeting] = await once(service.stdout, 'data');
    return /http:\S+/.exec(String(greeting))?.[0] ?? '';
  };

  const kill = async () => {
    const ended = child && once(child, 'exit');
    child?.kill('SIGKILL');
    await ended;
  };

  afterAll(async () => {
    await kill();
    rmSync(data, { recursive: true });
  });

  it(
    'goes on with it: nothing is missing and nothing comes twice',
    { timeout: 90_000 },
    async () => {
      let address = await start('0');

      const send: typeof fetch = (path, options) =>
        fetch(new URL(String(path), address), {
          ...options,
          headers: { ...Object.fromEntries(new Headers(options?.headers)), cookie },
        });
      const api = new WebApiClient(() => '', createTokenStore(), send);
      const watcher = new RunWatcher(api, address, 0, (path, onFrame, onLost) =>
        followEventStream(
          fetchConnector(path, send, () => null),
          onFrame,
          onLost,
        ),
      );
      const events: RunEvent[] = [];
      const texts = new Map<string, string>();
      const gaps: Fragment[] = [];
      const done: PayloadOfEvent<'agent:done'>[] = [];
      const questions: string[] = [];
      watcher.on('agent:event', ({ event }) => {
        if (event.eventType !== 'channel.stream_delta') events.push(event);
        else {
          const fragment = event.payload as Fragment;
          const text = (texts.get(fragment.stepId) ?? '') + fragment.delta;
          if (text.length !== fragment.accumulatedLength) gaps.push(fragment);
          texts.set(fragment.stepId, text);
        }
      });
      watcher.on('agent:interrupt', ({ interruptId }) => questions.push(interruptId));
      watcher.on('agent:done', (end) => done.push(end));

      const thread = (await api.post('/v1/threads', {})).res as { id: string };
      const asked = { threadId: thread.id, objective: 'Photosynthesis', locale: 'en' };
      const run = (await api.post('/v1/runs', asked)).res as { id: string };
      watcher.startRun(run.id);

      await vi.waitUntil(() => questions.length > 0, 30_000);
      const response = {
        interruptId: questions[0],
        answers: [{ questionId: 'purpose', answer: 'An exam on Friday' }],
      };
      const answered = await api.post(`/v1/run/${run.id}/resolve`, { response });
      expect(answered.res).toEqual({ accepted: true });
      await vi.waitUntil(() => [...texts.values()].at(-1)?.includes('Today'), 30_000);
      await kill();
      address = await start(new URL(address).port);
      await vi.waitUntil(() => done.length > 0, { timeout: 20_000 });
      watcher.dispose();

      expect(gaps).toEqual([]);
      expect(done).toMatchObject([{ runId: run.id, outcome: { status: 'completed' } }]);
      expect(done[0]).not.toHaveProperty('endUnseen');
      expect(questions).toHaveLength(1);

      const stored = (await api.get(`/v1/run/${run.id}/events`)).res as { events: RunEvent[] };
      const ownEvents = events.filter(({ eventType }) => eventType === 'interrupt.closed');
      expect(ownEvents).toHaveLength(1);
      // What came before the watcher, on a busy machine, stands in the history alone.
      const told = events.filter((event) => event.eventId !== undefined);
      const since = stored.events.findIndex(({ eventId }) => eventId === told[0]?.eventId);
      expect(told).toEqual(stored.events.slice(since));

      const [thought, answer] = texts.values();
      const thoughts = events.filter(({ eventType }) => eventType === 'thought.emitted');
      expect(thoughts.map(({ payload }) => payload?.['content'])).toEqual([thought]);
      const history = (await api.get(`/v1/thread/${thread.id}/messages`)).res as ThreadMessage[];
      expect(history.map(({ content }) => content)).toEqual([answer, 'Photosynthesis']);
      expect(history[0]?.content).toContain('An exam on Friday');
      expect(history[0]?.content).toMatch(/can go\.$/);
    },
  );

  it('does all work on files once, wherever it is killed', { timeout: 90_000 }, async () => {
    await kill();
    let address = await start('0');
    const ask = async <Answer>(path: string, body?: object) => {
      const headers = { cookie, 'content-type': 'application/json' };
      const sent = body && { method: 'POST', body: JSON.stringify(body) };
      return (await (await fetch(address + path, { headers, ...sent })).json()) as Answer;
    };
    const { id: threadId } = await ask<{ id: string }>('/v1/threads', {});
    const run = await ask<{ id: string }>('/v1/runs', { threadId, objective: '/play toolCards' });
    const steps = async () => {
      const { events } = await ask<{ events: RunEvent[] }>(`/v1/run/${run.id}/events`);
      return events.flatMap(({ eventType, payload = {} }) =>
        payload['toolName'] ? [`${payload['toolName']} ${payload['status'] ?? eventType}`] : [],
      );
    };
    // Three times it is killed soon after a call began, each a little later.
    for (const [index, call] of ['write', 'append', 'Grep'].entries()) {
      await vi.waitUntil(async () => (await steps()).includes(`${call} running`), 30_000);
      await setTimeout(index * 550);
      await kill();
      address = await start(new URL(address).port);
    }
    await vi.waitUntil(async () => (await steps()).includes('Grep done'), 30_000);
    const once = (call: string) =>
      ['running', 'tool.call_completed', 'done'].map((at) => `${call} ${at}`);
    expect((await steps()).slice(0, 12)).toEqual(
      ['write', 'write', 'append', 'Grep'].flatMap(once),
    );
    const asset = `/v1/thread/${threadId}/files/asset/notes.md`;
    const notes = await fetch(address + asset, { headers: { cookie } });
    expect(await notes.text()).toBe('# Notes\n\n- hills\n- a sun above the hills\n');
  });
});

describe('runs', () => {
  let service: Awaited<ReturnType<typeof startTestService>>;
  let ada: Person;
  let threadId: string;

  beforeAll(async () => {
    service = await startTestService();
    ada = await signIn(service);
    threadId = ((await ada.json('POST', '/v1/threads', {})) as { id: string }).id;
  });
  afterAll(() => service.stop());

  const start = async (objective: string, locale = 'en') =>
    ((await ada.json('POST', '/v1/runs', { threadId, objective, locale })) as { id: string }).id;
  const statusOf = async (runId: string) =>
    ((await ada.json('GET', `/v1/run/${runId}`)) as { status: string }).status;
  const questionOf = (runId: string) =>
    vi.waitFor(async () => {
      const { interrupts } = (await ada.json('GET', `/v1/run/${runId}/interrupts`)) as {
        interrupts: { interruptId: string }[];
      };
      expect(interrupts).toHaveLength(1);
      return interrupts[0]?.interruptId;
    });

  it('keeps in the history what was told before a run was killed', async () => {
    const agents = openAgents(service.service);
    const place = { accountId: ada.accountId, threadId, attachments: [] };
    const asked = { name: undefined, objective: 'How do volcanoes form?', locale: 'en' } as const;
    const { id } = agents.start({ ...place, ...asked });
    const deltas = () =>
      framesAfter(service.service, id, 0).flatMap(({ name, data }) =>
        name === 'delta' && (data as Fragment).kind === 'text' ? [(data as Fragment).delta] : [],
      );
    agents.log.onTold(id, () => {
      if (deltas().length === 12) agents.kill(id);
    });
    await vi.waitFor(async () => expect(await statusOf(id)).toBe('killed'));
    agents.rest();
    const [last] = (await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[];
    expect(last).toMatchObject({ role: 'assistant', runId: id, content: deltas().join('') });
  });

  it('ends a report where the person stops it, with what there is in its file', async () => {
    const agents = openAgents(service.service);
    const place = { accountId: ada.accountId, threadId, attachments: [] };
    const asked = { name: undefined, objective: '/play research tides', locale: 'en' } as const;
    const { id } = agents.start({ ...place, ...asked });
    const told = (eventType: string) =>
      framesAfter(service.service, id, 0).flatMap(({ data }) => {
        const event = data as RunEvent;
        return event.eventType === eventType ? [event.payload ?? {}] : [];
      });
    agents.log.onTold(id, () => {
      if (told('report.text_appended').length === 3) agents.stop(id);
    });
    await vi.waitFor(async () => expect(await statusOf(id)).toBe('stopped'));
    agents.rest();
    const texts = told('report.text_appended').map(({ text }) => String(text));
    const [end] = told('report.finished');
    expect(end).toMatchObject({ stoppedByPerson: true, sourcesCited: 1 });
    const file = await ada.send('GET', `/v1/thread/${threadId}/files/asset/${end?.['path']}`);
    const report = await file.text();
    for (const text of texts) expect(report).toContain(text.trim());
    expect(report).toMatch(/## Sources\n\n3\. \[/);
  });

  it('leaves nothing of a report in a conversation that is deleted while it is written', async () => {
    const agents = openAgents(service.service);
    const { id } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
    const place = { accountId: ada.accountId, threadId: id, attachments: [] };
    const asked = { name: undefined, objective: '/play research tides', locale: 'en' } as const;
    const run = agents.start({ ...place, ...asked });
    const written = () =>
      framesAfter(service.service, run.id, 0).filter(
        ({ data }) => (data as RunEvent).eventType === 'report.text_appended',
      );
    const deleted = Promise.withResolvers<unknown>();
    agents.log.onTold(run.id, () => {
      if (written().length === 3) deleted.resolve(removeThread(service.service, ada.accountId, id));
    });
    expect(await deleted.promise).toMatchObject({ ok: true });
    agents.rest();
    expect(listFiles(service.service, place)).toEqual([]);
  });

  it('takes one answer to a question, from whom it was asked', async () => {
    const runId = await start('Bees');
    const interruptId = await questionOf(runId);
    const answer = (response: object, person = ada) =>
      person.json('POST', `/v1/run/${runId}/resolve`, { response });
    const [thread] = (await ada.json('GET', '/v1/threads')) as unknown[];
    expect(thread).toMatchObject({ id: threadId, status: 'running', awaitingAnswer: true });

    const bob = await signIn(service, 'bob@example.org');
    expect(await answer({ interruptId, cancelled: true }, bob)).toMatchObject({ status: 404 });
    const words = (answer: string) => ({
      interruptId,
      answers: [{ questionId: 'purpose', answer }],
    });
    expect(await answer({ interruptId, inputValue: 'Honey' })).toMatchObject({ status: 400 });
    expect(await answer(words(''))).toEqual({ accepted: true });
    expect(await answer(words('Honey'))).toEqual({ accepted: false });
    await vi.waitFor(async () => expect(await statusOf(runId)).toBe('completed'));
  });

  it('stops a run that waits for an answer', async () => {
    const runId = await start('Bees');
    await questionOf(runId);
    expect(await ada.json('POST', `/v1/run/${runId}/stop`)).toMatchObject({ status: 'stopped' });
    expect(await ada.json('GET', `/v1/run/${runId}/interrupts`)).toEqual({ interrupts: [] });
    expect(await ada.json('GET', '/v1/runs?active=true')).toEqual([]);
  });

  it('says in the language of the person why a run failed', async () => {
    const runId = await start('Resume https://example.org/a', 'es');
    await vi.waitFor(async () => expect(await statusOf(runId)).toBe('failed'));
    const newest = await ada.json('GET', `/v1/thread/${threadId}/events?limit=1`);
    expect(newest).toMatchObject([
      {
        eventType: 'run.failed',
        payload: { runErrorKind: 'egress_lost', actingTool: 'web_fetch' },
        text: expect.stringContaining('no abren páginas web'),
      },
    ]);
  });

  it('tells of a run that a newer service cannot go on with', async () => {
    const runId = await start('Bees');
    const interruptId = await questionOf(runId);
    const { sql } = service.service.database;
    sql.run`UPDATE runs SET data = json_set(data, '$.scenario', 'older') WHERE id = ${runId}`;
    const response = { interruptId, answers: [{ questionId: 'purpose', answer: 'Honey' }] };
    await ada.json('POST', `/v1/run/${runId}/resolve`, { response });
    await vi.waitFor(async () => expect(await statusOf(runId)).toBe('failed'));
    // Pages only show what has words.
    expect(await ada.json('GET', `/v1/thread/${threadId}/events?limit=1`)).toMatchObject([
      { payload: { runErrorKind: 'live_restart_refused' }, text: expect.any(String) },
    ]);
  });
});
