import { expect, it } from 'vitest';
import { testContext } from '#lib/runs/testContext.ts';
import { AGENT_LOG_CAP, logEntry, withEntries, type AgentLogEntry } from './agentLog.ts';
import { entryText } from './entryTexts.ts';
import { entryRows, MONITOR_ROW_CAP, shownEntries } from './shownEntries.ts';

const at = (timestamp: number) => new Date(timestamp).toISOString();
const entry = (agentId: string, timestamp: number, level = 'L2'): AgentLogEntry =>
  logEntry(agentId, { eventType: 'step.update', level, createdAt: at(timestamp) }, 0);

it('fills in what an event lacks, and leaves what it says itself', () => {
  const told = { eventType: 'x', createdAt: at(5), text: 'Reads', level: 'L1' };
  expect(logEntry('a', told, 9)).toMatchObject({ message: 'Reads', timestamp: 5, level: 'L1' });
  const bare = logEntry('a', { eventType: 'interrupt.closed', text: null }, 9);
  expect(bare).toMatchObject({ agentId: 'a', level: 'info', timestamp: 9 });
  expect(bare).not.toHaveProperty('message');
});

it('keeps the latest entries of each agent apart from the others', () => {
  const many = Array.from({ length: AGENT_LOG_CAP + 1 }, (_, index) => entry('a', index));
  const begun = withEntries(new Map(), [entry('b', 1), ...many.slice(0, 5)]);
  const log = withEntries(begun, many.slice(5));
  expect(log.get('a')).toEqual(many.slice(1));
  expect(log.get('b')).toHaveLength(1);
});

it('shows all agents by time, one as it came, and one level alone', () => {
  const log = withEntries(new Map(), [
    entry('a', 3),
    entry('b', 2, 'exception'),
    entry('a', 1),
    ...Array.from({ length: MONITOR_ROW_CAP }, () => entry('b', 0, 'info')),
  ]);
  const times = (query: string) =>
    shownEntries(log, new URLSearchParams(query)).map(({ timestamp }) => timestamp);
  expect(times('').slice(0, 4)).toEqual([3, 2, 1, 0]);
  expect(times('')).toHaveLength(MONITOR_ROW_CAP);
  expect(times('agent=a')).toEqual([1, 3]);
  expect(times('level=L2')).toEqual([3, 1]);
  expect(times('agent=gone')).toEqual([]);
});

it('gives the rows of what has left to what has come', () => {
  const [first, second, third] = [entry('a', 1), entry('a', 2), entry('a', 3)];
  const rowsOf = entryRows();
  const before = rowsOf([second, first]);
  const after = rowsOf([third, second]);
  expect(after[1]).toBe(before[0]);
  expect(after[0]).toEqual({ row: before[1]?.row, entry: third });
});

it.each<[string, Partial<AgentLogEntry>, string]>([
  ['its own words', { message: 'Counts the words' }, 'Counts the words'],
  ['an event that has a sentence', { eventType: 'run.completed' }, 'runChain.event.runFinished'],
  [
    'a step that is called like its tool',
    { message: 'read', payload: { toolName: 'read' } },
    'chat.tools.readFile.done',
  ],
  ['what nobody has words for', { eventType: 'context.snapshot' }, 'Context snapshot'],
])('reads %s in words', (_, told, words) => {
  expect(entryText({ ...entry('a', 1), ...told }, testContext.wording)).toBe(words);
});
