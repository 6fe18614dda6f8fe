import { beforeEach, expect, it } from 'vitest';
import { composeStepFact } from './sentences/stepFact.ts';
import { testContext } from './testContext.ts';
import { ThreadFeed } from './threadFeed.ts';

let feed: ThreadFeed;
let clock: number;
beforeEach(() => {
  feed = new ThreadFeed(testContext);
  clock = Date.parse('2030-01-01T10:00:00Z');
});

const hear = (eventType: string, payload: Record<string, unknown>) => {
  const createdAt = new Date((clock += 1_000)).toISOString();
  const about = { runId: 'run', agentId: 'run', category: 'action', text: 'Told' };
  feed.hear({ eventType, eventId: String(clock), payload, createdAt, ...about });
};
const write = (delta: string, accumulatedLength: number) => {
  const place = { agentId: 'run', runId: 'run', stepId: 'b', segment: 0, segmentAt: clock };
  hear('channel.stream_delta', { ...place, kind: 'text', delta, accumulatedLength, at: clock });
};
const kinds = () => feed.layOut().map(({ kind }) => kind);

it('changes only the row that an event is about', () => {
  hear('step.update', { stepId: 'a', toolName: 'web_fetch', status: 'done' });
  write('One', 3);
  const [step, text] = feed.layOut();
  write(' two', 7);
  const after = feed.layOut();
  expect(after[0]).toBe(step);
  expect(after[1]).toEqual({ ...text, text: 'One two' });
  write(' two', 7);
  expect(feed.layOut()).toBe(after);
});

it('shows the card of a call in the place of its line, from the call to its end', () => {
  const call = { stepId: 'a', toolName: 'bash', toolArgs: { command: 'npm test' } };
  hear('step.update', { ...call, status: 'running' });
  expect(feed.layOut()).toMatchObject([{ kind: 'shellop', status: 'action', live: true }]);
  hear('tool.call_completed', { stepId: 'a', output: '12 passed' });
  hear('step.update', { ...call, status: 'done' });
  expect(feed.layOut()).toMatchObject([{ kind: 'shellop', status: 'result', output: '12 passed' }]);
});

it('calls a changed artefact by the name that it was made with', () => {
  hear('artifact.created', { artifactId: 'a', title: 'Tides' });
  hear('artifact.updated', { artifactId: 'a', toVersion: 2 });
  hear('artifact.updated', { artifactId: 'from before', toVersion: 5 });
  const changed = feed.layOut().flatMap((row) => (row.kind === 'mutation' ? row : []));
  expect(changed.map(({ artifactTitle }) => artifactTitle)).toEqual(['Tides', undefined]);
});

it('says once that a run was stopped, and by whom', () => {
  hear('notification.info', { kind: 'run_stopped', stoppedBy: 'parent' });
  hear('run.canceled', {});
  expect(feed.layOut()).toMatchObject([{ text: 'runChain.event.runStoppedByParent' }]);
  hear('run.canceled', { cause: 'deadline' });
  expect(feed.layOut()).toMatchObject([{ text: 'runChain.event.runStopped' }]);
});

it('gives each kind of news a sign of its own', () => {
  hear('notification.info', { kind: 'notice', message: 'Short answers, please.' });
  hear('side_question.answered', { question: 'How long?', answer: 'An hour' });
  hear('notification.info', { kind: 'storage_full' });
  hear('notification.info', { kind: 'run_stopped' });
  const signs = feed
    .layOut()
    .map((row) => row.kind === 'flow' && composeStepFact(row, clock).glyph);
  expect(signs).toEqual(['info', 'help', 'attention', 'activity']);
});

it('takes back an answer that did not hold', () => {
  write('Wrong', 5);
  hear('planner.final_sent_back', { stepId: 'b' });
  expect(kinds()).toEqual([]);
});

it('shows words at once, and once when they are stored', () => {
  const content = 'What now?';
  feed.upsert({ kind: 'user', id: 'client:1', timestamp: clock, content, pending: true });
  expect(kinds()).toEqual(['user']);
  const createdAt = new Date(clock).toISOString();
  const message = { messageId: 'm', role: 'user', content, createdAt } as const;
  feed.read({ messages: [message], events: [] });
  expect(feed.layOut()).toMatchObject([{ id: 'm' }]);
  expect(feed.layOut()[0]).not.toHaveProperty('pending');
});
