/*
 * Checks the sentences about a run against exact English wording, mostly in tables of event,
 * payload and expected text. It covers the sentences of events and notices, who stopped a run and
 * which of its endings is told, and the words for files in the workspace. Many payloads are
 * incomplete or of the wrong type on purpose, since the sentences have to cope with them.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { RUN_EVENT_TYPES } from '#lib/bridge/runs/runEventTypes.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { beforeAll, expect, it } from 'vitest';
import { noticeOf, noticeSentence } from './notices.ts';
import { stopCausesByRun, supersededEventIds } from './runEndings.ts';
import { runEventSentence } from './runEventSentence.ts';
import { mergeFilesPushed, storageHeldSuffix, workspaceEventSentence } from './workspaceEvents.ts';

beforeAll(() => speak('en'));
/**
 * Fixed to English. The rest parameter lets a text without placeholders be asked for with its key
 * alone.
 */
const t: Translate = (key, ...params) => textIn('en', key, ...params);

// The pairs show where the wording switches: a version 3 is named, while '3' as a string is not. A
// deadline stays unmentioned in a cancellation but is given as the reason in a request to stop.
it.each<[string, Record<string, unknown>, string | null]>([
  ['artifact.delivery_pending', { version: 3 }, 'Version 3 is on its way'],
  ['artifact.delivery_pending', { version: '3' }, 'A document is on its way'],
  ['plan.preview', { nodes: [{}, {}], planSummary: 'Tides' }, 'Made a plan of 2 steps · Tides'],
  ['plan.preview', {}, 'Made a plan'],
  [
    'step.parallel_fanout',
    { skillIds: ['research', 'knot_tying'] },
    'Doing 2 steps at once · In-depth research, Knot tying',
  ],
  ['run.canceled', { cause: 'person_stopped', note: 'Enough.' }, 'Stopped by you · Enough.'],
  ['run.canceled', { cause: 'deadline' }, 'Stopped'],
  ['run.stop_requested', { cause: 'deadline' }, 'Asked to stop · time was up'],
  [
    'notification.info',
    { kind: 'run_stopped', stoppedBy: 'parent' },
    'Stopped by the agent that started it',
  ],
  ['notification.info', { kind: 'later', message: 'Back at noon.' }, 'Back at noon.'],
  ['notification.info', { kind: 'later' }, null],
  ['step.update', { stepId: 's' }, null],
])('%s with %o says %o', (eventType, payload, sentence) => {
  expect(runEventSentence(eventType, payload, t)).toBe(sentence);
});

it('says of every type of event a whole sentence or nothing', () => {
  // An empty payload is the hardest case, as each sentence has to do without its values.
  const sentences = RUN_EVENT_TYPES.map((type) => runEventSentence(type, {}, t));
  // A whole sentence starts with a capital and has no full stop before its end. Braces are
  // excluded because they would be placeholders left unfilled.
  expect(sentences.filter((one) => one !== null && !/^[A-Z][^{}.]*\.?$/.test(one))).toEqual([]);
  // Without this, a function that returned null for every type would pass the check above.
  expect(sentences.filter((one) => one !== null).length).toBeGreaterThan(50);
});

// The first two rows hold the same events in both orders. A request with a note alone gives
// "unknown", which the cancellation replaces by "person"; when the cancellation comes first, the
// later request must not overwrite it. A cancellation with a note but no cause is put down to the
// parent.
it.each<[StopEvent[], string | undefined, string]>([
  [
    [
      ['stop.requested', { note: 'x' }],
      ['run.canceled', {}],
    ],
    'person',
    'Stopped by you',
  ],
  [
    [
      ['run.canceled', {}],
      ['stop.requested', { note: 'x' }],
    ],
    'person',
    'Stopped by you',
  ],
  [[['run.canceled', { note: 'x' }]], 'parent', 'Stopped by the agent that started it'],
  [[['stop.requested', { cause: 'deadline' }]], 'deadline', 'Stopped'],
  [[['run.started', {}]], undefined, 'Stopped'],
])('%o was stopped by %o', (told, cause, sentence) => {
  const events = told.map(([eventType, payload]) => ({ eventType, payload, runId: 'r' }));
  const stoppedBy = stopCausesByRun(events).get('r');
  expect(stoppedBy).toBe(cause);
  // The payload is empty, so the sentence can only come from the stopper found above. A deadline
  // is found but has no name in the sentence, hence "Stopped".
  expect(runEventSentence('stop.completed', {}, t, stoppedBy)).toBe(sentence);
});
type StopEvent = [eventType: string, payload: Record<string, unknown>];

it('tells the end of a run once, where it is told best', () => {
  const event = (id: string, eventType: string, runId: string, payload = {}): RunEvent => ({
    eventId: id,
    eventType,
    runId,
    payload,
  });
  // In run a the cancellation outranks the request before it and the completed stop after it. In
  // run b the request is the only event with a rank, so it stays.
  const superseded = supersededEventIds([
    event('1', 'stop.requested', 'a'),
    event('2', 'run.canceled', 'a', { cause: 'person' }),
    event('3', 'stop.completed', 'a'),
    event('4', 'stop.requested', 'b'),
    event('5', 'run.started', 'b'),
  ]);
  expect([...superseded]).toEqual(['1', '3']);
});

// The last column tells whether files changed, true unless given. Two fetched and one inbound make
// 3 restored files; one path and one more make 2 capped files. Of four second names three are
// written out.
it.each<[string, Record<string, unknown>, string | undefined, boolean?]>([
  [
    'workspace.hydrated',
    { fetched: 2, inboundApplied: 1, deleted: 1 },
    'Restored 3 files, removed 1',
  ],
  ['workspace.hydrated', {}, 'Files up to date', false],
  ['workspace.snapshot_committed', {}, 'Files saved'],
  [
    'workspace.snapshot_committed',
    {
      secondNames: { count: 4, paths: ['a', 'b', 'c', 'd'], notKeptCount: 1, notKeptPaths: ['d'] },
    },
    'Files saved, except 4 second names of the same file (a, b, c, …), 1 of them without a copy (d)',
  ],
  ['sandbox.files_pushed', { files: [{}], skipped: { tooLarge: 2 } }, 'Synced 1 file, 2 too large'],
  ['sandbox.files_pushed', { files: [] }, undefined],
  [
    'sandbox.versions_capped',
    { paths: ['a'], morePaths: 1, cap: 20 },
    '2 files keep only 20 versions',
  ],
  ['run.started', {}, undefined],
])('%s with %o says %o', (eventType, payload, text, changed = true) => {
  const sentence = workspaceEventSentence(eventType, payload, t);
  // An expected undefined stands for no sentence at all, which is null and not an empty text.
  expect(sentence).toEqual(text === undefined ? null : { text, changed });
});

it('joins pushes of files that follow each other', () => {
  const push = (id: string, payload: unknown) =>
    // Stored events are what they are, whatever their type promises.
    ({ eventId: id, eventType: 'sandbox.files_pushed', payload }) as RunEvent;
  const file = (relPath: unknown, size: number) => ({ relPath, size });
  const other = { eventId: '4', eventType: 'run.started' };
  // The first two pushes become one under the first id: the later a.txt replaces the earlier in
  // its place, the file with a number for a path is dropped, and the skipped counts are added up.
  // The second payload is JSON in a string, the third is cut off and contributes nothing. The
  // event in between keeps push 5 separate.
  const merged = mergeFilesPushed([
    push('1', { files: [file('a.txt', 1), file('b.txt', 1)], skipped: { tooLarge: 1 } }),
    push('2', JSON.stringify({ files: [file('a.txt', 2), file(7, 1)], skipped: { ignored: 2 } })),
    push('3', '{"files": [{"relP'),
    other,
    push('5', {}),
  ]);
  expect(merged).toEqual([
    push('1', {
      files: [file('a.txt', 2), file('b.txt', 1)],
      skipped: { tooLarge: 1, ignored: 2 },
    }),
    other,
    push('5', { files: [], skipped: { tooLarge: 0, ignored: 0 } }),
  ]);
});

it('says how long files are held', () => {
  // Formatted amounts and dates may contain special spaces, so all are made plain before
  // comparing.
  const suffix = (payload: Record<string, unknown>) =>
    storageHeldSuffix(payload, t, 'en', 'Europe/Zurich').replaceAll(/\s/g, ' ');
  // Zurich is one hour ahead of UTC on 1 March, so 12:00Z reads 13:00.
  expect(suffix({ heldBytes: 2e6, heldUntil: '2026-03-01T12:00:00Z' })).toBe(
    ' 2 MB will be kept until 1 March 2026 at 13:00.',
  );
  expect(suffix({ heldBytes: 2e6, heldUntil: 'soon' })).toBe(' 2 MB will be kept for now.');
  expect(suffix({ heldBytes: 0 })).toBe('');
});

// The rows without a sentence are no valid notices: an event type outside the list, a missing
// count, and a string in place of an object.
it.each<[unknown, string | undefined]>([
  [{ kind: 'run_event', eventType: 'stuck', payload: {} }, 'Got stuck'],
  [{ kind: 'run_event', eventType: 'channel.stream_delta', payload: {} }, undefined],
  [{ kind: 'side_answer', question: 'When?', answer: 'At noon' }, 'When?: At noon'],
  [{ kind: 'tool_denied_repeatedly', toolName: 'bash', count: 3 }, 'Run command: denied 3 times'],
  [{ kind: 'tool_denied_repeatedly', toolName: 'bash' }, undefined],
  ['run_event', undefined],
])('reads the notice %o as %o', (given, sentence) => {
  const notice = noticeOf({ notice: given });
  expect(notice ? noticeSentence(notice, t) : undefined).toBe(sentence);
});
