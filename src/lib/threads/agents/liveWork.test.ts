import { expect, it } from 'vitest';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { latestState } from './latestState.ts';
import { foldLiveWork, formatWorkStart, initialLiveWorkFilter } from './liveWork.ts';

const agent = (jobId: string, status: string, startedAt: number, more = {}): ThreadAgent => ({
  jobId,
  status,
  startedAt,
  canRetry: false,
  ...more,
});
const lost = { title: 'Read', ending: { kind: 'unreported', cause: 'run_error' } };
const agents = [
  agent('working', 'running', 1),
  agent('waiting', 'queued', 2),
  agent('lost1', 'failed', 9, lost),
  agent('lost2', 'failed', 8, lost),
  agent('done', 'completed', 7),
  agent('lost3', 'failed', 6, lost),
  agent('stopped', 'stopped', 5, lost),
];

it.each([
  ['all', ['waiting', 'working', 'lost1 ×2', 'done', 'lost3', 'stopped']],
  ['failed', ['lost1 ×3', 'stopped']],
  ['done', ['done']],
] as const)('lists what works first, and alike failures once: %s', (filter, listed) => {
  const folded = foldLiveWork(agents, filter);
  expect(
    folded.map(({ agent, count }) => (count > 1 ? `${agent.jobId} ×${count}` : agent.jobId)),
  ).toEqual(listed);
});

it('begins with what works, where something does', () => {
  expect(initialLiveWorkFilter(agents)).toBe('running');
  expect(initialLiveWorkFilter(agents.slice(2))).toBe('all');
});

it('names the day of a start only when it is another one where the reader is', () => {
  const start = Date.parse('2030-05-03T22:30:00Z');
  const now = Date.parse('2030-05-04T08:00:00Z');
  expect(formatWorkStart(start, now, 'en', 'Europe/Zurich')).toBe('00:30');
  expect(formatWorkStart(start, now, 'en', 'UTC')).toMatch(/3.*May.*22:30/);
});

it('shows of a helper what is newer: what was read, or what was heard since', () => {
  const read = agent('a', 'completed', 1, { lastActivityAt: 5_000 });
  const heard = (at: number) => ({ ...agent('a', 'running', 1), at: new Date(at).toISOString() });
  expect(latestState(read, heard(4_000)).status).toBe('completed');
  expect(latestState(read, heard(6_000)).status).toBe('running');
});
