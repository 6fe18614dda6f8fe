import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ApiFailureKind, ApiResult } from '../api/apiResult.ts';
import { dispatchLive } from '../live/hub.ts';
import { RunWatcher } from './runWatcher.ts';

const given = (res: unknown): ApiResult<unknown> => ({ res, status: 200 });
const refused = (kind: ApiFailureKind, more = {}): ApiResult<unknown> => ({
  err: { kind, message: '', ...more },
});
const listed = (...ids: string[]) =>
  given({ interrupts: ids.map((interruptId) => ({ interruptId, payload: { type: 'x' } })) });

/** What the service answers; a test changes it at any time. */
let record: ApiResult<unknown>;
let questions: ApiResult<unknown>;
let requests: string[];
let streams: { address: string; say: (name: string, data: unknown) => void; stopped: boolean }[];
let stream: { open: boolean; refused: boolean; resume: () => void };
let heard: [name: string, payload: Record<string, unknown>][];
let watcher: RunWatcher;

const api = {
  async get(path: string): Promise<ApiResult<unknown>> {
    requests.push(path);
    return path.endsWith('/interrupts') ? questions : record;
  },
};

const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const told = (name: string) => heard.filter(([event]) => event === name).map(([, what]) => what);
const toldEvents = () =>
  told('agent:event').map(({ event }) => (event as { eventType: string }).eventType);
const readsOf = (path: string) => requests.filter((request) => request === path).length;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  record = given({ status: 'in_progress' });
  questions = listed();
  requests = [];
  streams = [];
  heard = [];
  stream = { open: true, refused: false, resume: vi.fn() };
  watcher = new RunWatcher(api, 'http://service/', 0, (address, onFrame) => {
    const entry = {
      address,
      say: (name: string, data: unknown) => onFrame(name, JSON.stringify(data)),
      stopped: false,
    };
    streams.push(entry);
    return {
      get open() {
        return stream.open;
      },
      get refused() {
        return stream.refused;
      },
      resume: () => stream.resume(),
      stop: () => (entry.stopped = true),
    };
  });
  const names = ['agent:event', 'agent:followed', 'agent:interrupt', 'agent:done'];
  const others = ['thread:run', 'thread:changed', 'account:changed', 'preview:browser'];
  for (const name of [...names, ...others]) {
    watcher.on(name, (payload) => heard.push([name, payload as Record<string, unknown>]));
  }
});

afterEach(() => {
  watcher.dispose();
  vi.useRealTimers();
});

it('announces a question once and closes it once, however often it is read', async () => {
  questions = listed('q1');
  watcher.startRun('r1');
  await wait(0);
  streams[0]?.say('live', { eventType: 'interrupt.requested', runId: 'r1' });
  await wait(60_000);
  expect(told('agent:interrupt')).toEqual([
    { agentId: 'r1', runId: 'r1', interruptId: 'q1', payload: { type: 'x' } },
  ]);

  questions = listed();
  await wait(60_000);
  questions = listed('q1');
  await wait(60_000);
  questions = listed();
  await wait(60_000);
  expect(toldEvents().filter((type) => type === 'interrupt.closed')).toHaveLength(1);
  expect(told('agent:interrupt')).toHaveLength(1);
});

it.each([
  ['position', { isStart: true }, 0],
  ['position', { isStart: false }, 1],
  ['delta', {}, 1],
])('looks back only where it may have missed something: %s %o', async (name, data, looks) => {
  watcher.startRun('r1');
  await wait(0);
  requests = [];
  streams[0]?.say(name, data);
  await wait(0);
  expect([told('agent:followed').length, readsOf('/v1/run/r1/interrupts')]).toEqual([looks, looks]);
});

it.each([
  ['tells of itself', true, 0],
  ['has to wait, and tells nothing', false, 1],
])('asks nothing about a run that has just begun and %s', async (_, tells, reads) => {
  watcher.startRun('r1', { isNew: true });
  streams[0]?.say('position', { isStart: true });
  if (tells) streams[0]?.say('live', { eventType: 'step.update', eventId: 'e1' });
  await wait(20_000);
  expect(requests).toHaveLength(reads);
  record = given({ status: 'completed' });
  streams[0]?.say('end', {});
  await wait(0);
  expect(requests).toHaveLength(reads + 1);
});

it('lets no overtaken answer open a closed question again', async () => {
  questions = listed('q1');
  watcher.startRun('r1');
  await wait(0);
  const answers: (() => void)[] = [];
  vi.spyOn(api, 'get').mockImplementation((path) => {
    const answer = path.endsWith('/interrupts') ? questions : record;
    return new Promise((resolve) => answers.push(() => resolve(answer)));
  });
  void watcher.rehydrateInterrupts('r1');
  questions = listed();
  void watcher.rehydrateInterrupts('r1');
  answers[1]?.();
  await wait(0);
  answers[0]?.();
  await wait(0);
  vi.restoreAllMocks();
  await wait(60_000);
  expect(toldEvents().filter((type) => type === 'interrupt.closed')).toHaveLength(1);
});

it('follows a run once, and never again after its end', async () => {
  watcher.attachThread('t1');
  watcher.startRun('r1');
  dispatchLive({ type: 'thread.run', threadId: 't1', runId: 'r1' });
  dispatchLive({ type: 'thread.run', threadId: 'other', runId: 'r2' });
  expect(streams.map(({ address }) => address)).toEqual(['http://service/v1/run/r1/stream']);
  expect(told('thread:run')).toEqual([{ threadId: 't1', runId: 'r1' }]);

  questions = listed('q1');
  await wait(30_000);
  record = given({
    status: 'completed',
    startedAt: '2026-01-01T10:00:00Z',
    endedAt: '2026-01-01T10:00:07Z',
    producedEffects: ['letter'],
  });
  streams[0]?.say('end', {});
  streams[0]?.say('end', {});
  await wait(0);
  const outcome = { status: 'completed', producedEffects: ['letter'], durationMs: 7000 };
  expect(told('agent:done')).toEqual([{ agentId: 'r1', runId: 'r1', outcome }]);
  expect(toldEvents()).toEqual(['interrupt.closed']);
  expect(streams[0]?.stopped).toBe(true);

  watcher.startRun('r1');
  requests = [];
  await wait(60_000);
  expect([streams.length, requests.length]).toEqual([1, 0]);
});

it('says when the end of the stream was not seen', async () => {
  record = given({ status: 'failed' });
  watcher.startRun('r1');
  await wait(0);
  expect(told('agent:done')).toMatchObject([{ endUnseen: true, outcome: { status: 'failed' } }]);
});

it.each(['not_found', 'gone', 'forbidden'] as const)(
  'takes a run that is refused as %s for ended',
  async (kind) => {
    watcher.startRun('r1');
    await wait(5_000);
    record = refused(kind);
    watcher.readRunNow('r1');
    await wait(0);
    const outcome = { status: 'canceled', producedEffects: [], durationMs: 5_000 };
    expect(told('agent:done')).toEqual([{ agentId: 'r1', runId: 'r1', outcome }]);
  },
);

it('drops a run silently when the person is signed out, and follows it again later', async () => {
  record = refused('unauthorized');
  watcher.startRun('r1');
  await wait(0);
  expect(heard).toEqual([]);
  record = given({ status: 'in_progress' });
  watcher.startRun('r1');
  expect(streams.map(({ stopped }) => stopped)).toEqual([true, false]);
});

it('reads a failing record less and less often, and tries its stream again', async () => {
  stream = { open: false, refused: true, resume: vi.fn() };
  record = refused('server');
  watcher.startRun('r1');
  await wait(60_000);
  expect(readsOf('/v1/run/r1')).toBeLessThan(7);
  record = given({ status: 'in_progress' });
  await wait(120_000);
  expect(stream.resume).toHaveBeenCalled();
});

it('waits as long as the service asks before it reads the questions again', async () => {
  questions = refused('rate_limited');
  watcher.startRun('r1');
  await wait(1_999);
  expect(readsOf('/v1/run/r1/interrupts')).toBe(1);
  questions = refused('rate_limited', { retryAfterSeconds: 30 });
  await wait(29_999);
  expect(readsOf('/v1/run/r1/interrupts')).toBe(2);
  questions = listed('q1');
  await wait(5_000);
  expect(told('agent:interrupt')).toHaveLength(1);
});

it('tells once that a run waits or is held, and that it goes on', async () => {
  stream.open = false;
  watcher.startRun('r1');
  await wait(0);
  record = given({ status: 'suspended' });
  await wait(30_000);
  record = given({ status: 'queued', hold: { reason: 'device_asleep' } });
  await wait(30_000);
  record = given({ status: 'in_progress' });
  await wait(30_000);
  expect(toldEvents()).toEqual([
    'channel.run_suspended',
    'channel.run_held',
    'channel.run_resumed',
  ]);
});

it('announces moved threads at once and then at most once a second', async () => {
  watcher.threadsMoved();
  await wait(200);
  watcher.threadsMoved();
  dispatchLive({ type: 'thread.withheld', threadId: 't1' });
  expect(told('account:changed')).toHaveLength(1);
  expect(told('thread:changed')).toEqual([{ threadId: 't1' }]);
  await wait(799);
  expect(told('account:changed')).toHaveLength(1);
  await wait(10_000);
  expect(told('account:changed')).toHaveLength(2);
});

it('hands on what the stream tells', async () => {
  watcher.on('agent:event', () => {
    throw new Error('a page with a fault');
  });
  watcher.startRun('r1');
  const fragment = {
    agentId: 'r1',
    runId: 'r1',
    stepId: 's1',
    kind: 'text',
    delta: 'Hello',
    accumulatedLength: 5,
    segment: 0,
    segmentAt: 1,
    at: 2,
  };
  streams[0]?.say('delta', fragment);
  streams[0]?.say('live', { eventType: 'step.update', eventId: 'e1', payload: { stepId: 's1' } });
  streams[0]?.say('live', 'no event');
  expect(told('agent:followed')).toEqual([{ agentId: 'r1', runId: 'r1' }]);
  expect(told('agent:event').map(({ event }) => event)).toMatchObject([
    { eventType: 'channel.stream_delta', runId: 'r1', payload: fragment },
    { eventType: 'step.update', eventId: 'e1', payload: { stepId: 's1' } },
  ]);

  const preview = { host: 'example.org', phase: 'acting', screenshotPath: '/tmp/1.png' };
  const eventType = 'skill.preview.browser';
  streams[0]?.say('live', { eventType, payload: preview });
  streams[0]?.say('live', { eventType, payload: { ...preview, frame: 'a 1' } });
  const shown = { host: 'example.org', phase: 'acting', runId: 'r1' };
  const screenshotUrl = 'http://service/v1/run/r1/browser-frames/a%201';
  expect(told('preview:browser')).toEqual([shown, { ...shown, screenshotUrl }]);
});
