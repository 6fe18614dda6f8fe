import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import * as v from 'valibot';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { ComposerDrafts } from '../composer/composerDrafts.ts';
import { bridgeDrafts } from '../drafts/bridgeDrafts.ts';
import { createDraftStore } from '../drafts/draftStore.ts';
import { OpenThread } from './openThread.svelte.ts';
import { sendFromComposer } from './sendFromComposer.ts';
import { noticeOfThread } from './threadNotices.ts';

vi.mock('$app/navigation', () => ({ goto: vi.fn() }));

type Answers = Record<string, unknown[]>;

/** What each channel answers, call by call; the last answer stays, and an error is thrown. */
let answers: Answers;
const invoke = vi.fn(async (channel: string, _payload?: unknown) => {
  const [answer, ...later] = answers[channel] ?? [undefined];
  if (later.length > 0) answers[channel] = later;
  if (answer instanceof Error) throw answer;
  return typeof answer === 'function' ? answer() : answer;
});
const failure = (kind: string) => new BridgeError({ kind, message: '' });
const idsOf = (channel: string) =>
  v.parse(
    v.pipe(
      v.object({ id: v.string() }),
      v.transform(({ id }) => ({ messageId: id })),
    ),
    called(channel).at(-1)?.[1],
  );
const called = (channel: string) => invoke.mock.calls.filter(([name]) => name === channel);

await speak('en');

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { dovrane: { invoke, on: () => () => {} } });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  invoke.mockClear();
});

const READ = { messageId: 'm1', role: 'user', content: 'Hello', createdAt: '2030-01-01T10:00:00Z' };
const UNREAD = { ...READ, said: { runId: 'r1', readAt: null } };
const NOBODY = { rows: [], next: null };

async function send(text: string, given: Answers, runId?: string) {
  answers = {
    'draft:get': [null],
    'llm:probe': [{ ok: true }],
    'agent:start': ['r2'],
    'thread:messages': [NOBODY],
    'thread:events': [NOBODY],
    ...given,
  };
  const thread = new OpenThread(crypto.randomUUID());
  if (runId !== undefined) thread.beginRun(runId);
  const draft = new ComposerDrafts(createDraftStore(bridgeDrafts)).of(thread.id);
  draft.text = text;
  const sending = sendFromComposer(thread, draft);
  await vi.advanceTimersByTimeAsync(5_000);
  await sending;
  const rows = [...thread.drawn.feed.all()].map((row) => row.kind === 'user' && row.content);
  return {
    kept: draft.text,
    shown: rows,
    waiting: thread.says.all.map(({ content }) => content),
    notice: noticeOfThread(thread.id),
    signInAgain: thread.signInAgain,
  };
}

const SAID = { delivered: true, message: UNREAD };

it.each<[string, string, Answers, string | undefined, object]>([
  ['starts a run where none goes on', 'Hello', {}, undefined, { shown: ['Hello'] }],
  [
    'says words into a run that goes on',
    'Hello',
    { 'agent:say': [SAID] },
    'r1',
    { waiting: ['Hello'] },
  ],
  [
    'says them again when no answer came',
    'Hello',
    { 'agent:say': [failure('network'), SAID] },
    'r1',
    { waiting: ['Hello'] },
  ],
  [
    'starts a run with words that the last one no longer hears',
    'Hello',
    { 'agent:say': [{ delivered: false, reason: 'no_pod' }] },
    'r1',
    { shown: ['Hello'] },
  ],
  [
    'gives back what is too long',
    '!Hello',
    { 'agent:say': [{ delivered: false, reason: 'too_long' }] },
    'r1',
    { kept: '!Hello', notice: textIn('en', 'chat.notice.sayTooLong') },
  ],
  [
    'gives back what the service refuses',
    'Hello',
    { 'agent:say': [failure('server')] },
    'r1',
    { kept: 'Hello', notice: textIn('en', 'chat.notice.sayServerError') },
  ],
  [
    'asks to sign in again',
    'Hello',
    { 'agent:say': [failure('unauthorized')] },
    'r1',
    { kept: 'Hello', signInAgain: true },
  ],
  [
    'takes back a turn that cannot start',
    'Hello',
    { 'llm:probe': [{ ok: false }] },
    undefined,
    { kept: 'Hello', notice: textIn('en', 'chat.notice.signedOut') },
  ],
  [
    'leaves a turn that started without an answer',
    'Hello',
    {
      'agent:start': [failure('network')],
      'thread:messages': [() => ({ rows: [{ ...READ, ...idsOf('agent:start') }], next: null })],
    },
    undefined,
    { shown: ['Hello'] },
  ],
  [
    'leaves words that name no command where they are',
    '/stpo',
    {},
    'r1',
    { kept: '/stpo', notice: 'There’s no command “/stpo”.' },
  ],
  [
    'gives back a command that cannot be followed',
    '/play lesson',
    { 'llm:probe': [{ ok: false }] },
    undefined,
    { kept: '/play lesson', notice: textIn('en', 'chat.notice.signedOut') },
  ],
  ['sends nothing but an exclamation mark to nobody', '!', {}, 'r1', { kept: '!' }],
])('%s', async (_, text, given, runId, outcome) => {
  expect(await send(text, given, runId)).toEqual({
    kept: '',
    shown: [],
    waiting: [],
    notice: undefined,
    signInAgain: false,
    ...outcome,
  });
});

it('says the same words under the same id, however often', async () => {
  await send('Hello', { 'agent:say': [failure('network'), failure('network'), SAID] }, 'r1');
  const [first, ...others] = called('agent:say').map(([, say]) => say);
  expect(others).toEqual([first, first]);
});

it('asks for one agent, however often the words are sent and however fast others follow', async () => {
  const started = Promise.withResolvers<string>();
  answers = {
    'draft:get': [null],
    'llm:probe': [{ ok: true }],
    'thread:runs': [[]],
    'agent:start': [failure('network'), () => started.promise],
    'agent:say': [SAID],
  };
  const thread = new OpenThread(crypto.randomUUID());
  const draft = new ComposerDrafts(createDraftStore(bridgeDrafts)).of(thread.id);
  const sending = ['One', 'Two'].map((text) => {
    draft.text = text;
    return sendFromComposer(thread, draft);
  });
  draft.text = 'Three';
  await vi.advanceTimersByTimeAsync(1_000);
  expect(thread.says.all.map(({ content }) => content)).toEqual(['Two']);
  started.resolve('r1');
  await Promise.all(sending);
  const [first, again, ...others] = called('agent:start').map(([, start]) => start);
  expect([first, others]).toEqual([again, []]);
  expect(called('agent:say')).toMatchObject([['agent:say', { agentId: 'r1', message: 'Two' }]]);
  expect(draft.text).toBe('Three');
});

it('shows words once that the agent reads before the answer to their sending is here', async () => {
  const thread = new OpenThread(crypto.randomUUID());
  thread.beginRun('r1');
  const message = { ...READ, said: { runId: 'r1', readAt: READ.createdAt } };
  const readFirst = () => {
    thread.hear({ eventType: 'say.read', payload: { message } });
    return SAID;
  };
  answers = { 'draft:get': [null], 'agent:say': [readFirst] };
  const draft = new ComposerDrafts(createDraftStore(bridgeDrafts)).of(thread.id);
  draft.text = 'Hello';
  const sending = sendFromComposer(thread, draft);
  await vi.advanceTimersByTimeAsync(1_000);
  await sending;
  expect(thread.says.all).toEqual([]);
  expect([...thread.drawn.feed.all()]).toMatchObject([{ kind: 'user', content: 'Hello' }]);
});
