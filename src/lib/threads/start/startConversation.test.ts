import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { askAssistant } from '../askAssistant.ts';
import { takeFirstRequest, takeStartSettings } from './handOvers.ts';
import { startConversation, type StartOptions } from './startConversation.ts';
import { threadTitleFromRequest } from './threadTitleFromRequest.ts';

const steps: unknown[] = [];
const served = { start: true };
const router = vi.hoisted(() => ({
  page: { url: new URL('http://client/') },
  navigating: { to: null as object | null },
}));
vi.mock('$app/state', () => router);
vi.mock('$app/navigation', () => ({ goto: async (to: string) => void steps.push(to) }));
vi.mock(import('../projectsAndThreads.svelte.ts'), async (real) => ({
  ...(await real()),
  refreshProjectsAndThreads: async () => void steps.push('refresh'),
}));
vi.mock(import('#lib/bridge/channels/classes.ts'), async (real) => ({
  ...(await real()),
  isChannelAvailable: () => served.start,
}));

/** What each channel answers; an error is thrown. */
let answers: Record<string, (payload: never) => unknown>;
const invoke = vi.fn(async (channel: string, payload: never) => {
  const answer = answers[channel]?.(payload);
  if (answer instanceof Error) throw answer;
  return answer;
});
const failure = (kind: string) => new BridgeError({ kind, message: '' });
const sent = (channel: string) =>
  invoke.mock.calls.flatMap(([name, payload]): Record<string, unknown>[] =>
    name === channel ? [payload] : [],
  );
const ids = () => sent('thread:start').map(({ id }) => id);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { dovrane: { invoke } });
  served.start = true;
  router.page.url = new URL('http://client/');
  router.navigating.to = null;
  answers = {
    'thread:start': ({ id }: { id: string }) => ({
      threadId: id,
      title: '',
      messageId: 'm',
      runId: 'r',
    }),
    'thread:create': () => 'new',
  };
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  invoke.mockClear();
  steps.splice(0);
});

/** Starts, waits for the end, and answers the failure's kind where there is one. */
async function start(request: string, options: StartOptions = {}): Promise<unknown> {
  const started = startConversation(request, options).catch(({ kind }: BridgeError) => kind);
  await vi.runAllTimersAsync();
  return started;
}

describe('starting a conversation', () => {
  it('sends everything in one call, then opens the thread with its settings', async () => {
    const settings = { calibre: 'max', permMode: null, effort: 'low' } as const;
    const attach = 'art_1';
    const stored = [{ name: 'a', sha256: 'x', sizeBytes: 1, mimeType: 'text/plain' }];
    const onstarted = () => steps.push('started');
    const options = { settings, attach, stored, projectId: 'p', draftEtag: 'e', onstarted };
    const { threadId } = (await start(' Hello ', options)) as { threadId: string };
    expect(sent('thread:start')).toEqual([
      {
        id: threadId,
        projectId: 'p',
        message: { content: ' Hello ' },
        files: stored,
        attachDocument: '1',
        run: {
          locale: 'fr',
          modelOverride: 'max',
          reasoning_effort: 'low',
          permissionMode: null,
        },
        draftEtag: 'e',
      },
    ]);
    expect(steps).toEqual(['started', 'refresh', `/thread/${threadId}/artifact/1`]);
    expect(takeStartSettings('other')).toBeNull();
    expect(takeStartSettings(threadId)).toEqual(settings);
    expect(takeStartSettings(threadId)).toBeNull();
  });

  it.each([
    ['has gone elsewhere', () => (router.page.url = new URL('http://client/threads'))],
    ['is on the way elsewhere', () => (router.navigating.to = {})],
  ])('lists the thread, and leaves whoever %s where they are', async (_, leave) => {
    expect(await start('Hello', { onstarted: leave })).toMatchObject({ threadId: ids()[0] });
    expect(steps).toEqual(['refresh']);
  });

  it('tries again after 500 ms and 1 s, under the same id', async () => {
    const failures = [failure('network'), failure('server')];
    const works = answers['thread:start'];
    answers['thread:start'] = (payload) => failures.shift() ?? works?.(payload);
    const started = startConversation('Hello');
    await vi.advanceTimersByTimeAsync(499);
    expect(ids()).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(1 + 999);
    expect(ids()).toHaveLength(2);
    await vi.advanceTimersByTimeAsync(1);
    await started;
    expect([ids().length, new Set(ids()).size]).toEqual([3, 1]);
  });

  it.each([
    { kind: 'server', next: 'the same again', request: ' Hello\n', attempts: 3, kept: true },
    { kind: 'server', next: 'other words', request: 'Hello!', attempts: 3, kept: false },
    { kind: 'validation', next: 'the same again', request: 'Hello', attempts: 1, kept: false },
  ])('after a failure ($kind) keeps its id for $next: $kept', async (example) => {
    answers['thread:start'] = () => failure(example.kind);
    expect(await start('Hello')).toBe(example.kind);
    expect(ids()).toHaveLength(example.attempts);
    await start(example.request);
    expect(ids().at(-1) === ids()[0]).toBe(example.kept);
  });

  it('uploads picked files first, and starts nothing when one is refused', async () => {
    const files = [new File(['b'], 'b.txt'), new File(['c'], 'c.txt')];
    const uploads = ['2', '1'];
    answers['attachment:upload'] = ({ name, mimeType }: { name: string; mimeType: string }) => ({
      ok: true,
      attachment: { name, mimeType, size: 1, sha256: uploads.shift() },
    });
    await start('Hello', { files });
    expect(sent('thread:start')[0]?.['files']).toEqual([
      { name: 'b.txt', sha256: '2', sizeBytes: 1, mimeType: 'application/octet-stream' },
      { name: 'c.txt', sha256: '1', sizeBytes: 1, mimeType: 'application/octet-stream' },
    ]);
    answers['attachment:upload'] = () => ({ ok: false, error: 'It is too large.' });
    await expect(startConversation('Hello', { files })).rejects.toThrow(
      /^b\.txt .*It is too large\.$/,
    );
    expect(ids()).toHaveLength(1);
  });

  it('leaves the request to the new page where the service cannot start a thread', async () => {
    served.start = false;
    expect(await start('x'.repeat(61), { attach: 'art_1' })).toEqual({ threadId: 'new' });
    expect(sent('thread:update-title')).toEqual([
      { threadId: 'new', title: `${'x'.repeat(57)}...` },
    ]);
    expect(steps).toEqual(['refresh', '/thread/new']);
    expect(takeFirstRequest('new')).toEqual({ request: 'x'.repeat(61), attach: 'art_1' });
    expect(threadTitleFromRequest('x'.repeat(60))).toHaveLength(60);
  });
});

describe('asking the assistant', () => {
  const refused = (kind: string, reason: string) => () => ({
    ok: false,
    error: { kind, message: '', details: { reason } },
  });

  it('opens the thread that answers', async () => {
    answers['assistant:chat'] = () => ({ ok: true, data: { dovrane: { threadId: 't' } } });
    await askAssistant('Hello', { goalId: 'g' });
    expect(sent('assistant:chat')).toEqual([{ message: 'Hello', goalId: 'g' }]);
    expect(steps).toEqual(['refresh', '/thread/t']);
  });

  it('starts an ordinary thread for a person who has none', async () => {
    answers['assistant:chat'] = refused('conflict', 'no_role');
    await askAssistant('Hello', { title: 'Goal' }, 'Help me with my goal');
    expect(sent('thread:start')).toMatchObject([
      { title: 'Goal', message: { content: 'Help me with my goal' } },
    ]);
    answers['assistant:chat'] = refused('conflict', 'other');
    await expect(askAssistant('Hello')).rejects.toThrow('assistant:chat refused: conflict');
  });
});
