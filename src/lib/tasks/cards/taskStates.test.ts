import { beforeAll, expect, test } from 'vitest';
import { formatRunTime } from '#lib/agenda/cadenceText.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { WireTask } from '../records.ts';
import { testTask } from '../testTask.ts';
import { shownTasks } from './taskFilters.ts';
import { taskPill, taskStateLine } from './taskStates.ts';

const now = Date.parse('2027-01-10T12:00:00Z');
const hoursAgo = (hours: number) => new Date(now - hours * 3_600_000).toISOString();

beforeAll(() => speak('en'));

test.each<[Partial<WireTask>, string, string]>([
  [
    {
      state: 'blocked',
      tz: 'Asia/Tokyo',
      blockedWhy: { code: 'too_late', args: { dueAt: '2027-01-03T00:00:00Z', lateMinutes: 90 } },
      blockedReason: 'late',
    },
    'Blocked',
    'Due 03/01, 09:00, it would have been 90 minutes late.',
  ],
  [{ state: 'blocked', blockedReason: 'Nobody is there.' }, 'Blocked', 'Nobody is there.'],
  [{ state: 'blocked' }, 'Blocked', 'This task can’t run.'],
  [{ state: 'paused', unreadCount: 2 }, 'Paused', 'It waits for you to resume it.'],
  [
    { state: 'slowed', unreadCount: 10 },
    'Slowed down',
    '10 unread results: it runs only once a week',
  ],
  [{ unreadCount: 3, oldestUnreadAt: hoursAgo(20) }, 'To read', '3 unread results'],
  [{ unreadCount: 3, oldestUnreadAt: hoursAgo(30) }, 'To read', '3 unread results for 1 day'],
  [
    { kind: 'watch', lastOkAt: '2027-01-09T08:00:00Z' },
    'Watching',
    'Last time: 09/01, 09:00, without a result',
  ],
  [
    { lastOkAt: '2027-01-09T08:00:00Z', lastNonemptyAt: '2027-01-02T08:00:00Z' },
    'Active',
    'Last time: 09/01, 09:00 · last result: 02/01, 09:00',
  ],
  [{}, 'Active', 'Not run yet'],
])('%o is %s: %s', (members, pill, line) => {
  const task = testTask(members);
  expect(t(taskPill(task).key)).toBe(pill);
  expect(taskStateLine(task, t, formatRunTime('en'), now).text).toBe(line);
});

test('tasks stand in the order that somebody chose, those without a time last', () => {
  const soon = { nextRun: '2027-01-11T08:00:00Z', lastOkAt: '2027-01-01T08:00:00Z' };
  const late = { nextRun: '2027-02-01T08:00:00Z', lastOkAt: '2027-01-09T08:00:00Z' };
  const tasks = [
    testTask({ id: 'never', name: 'B', kind: 'once' }),
    testTask({ id: 'late', name: 'C', ...late }),
    testTask({ id: 'soon', name: 'A', ...soon }),
  ];
  const ids = (sort: 'next' | 'recent' | 'alpha', plan: 'all' | 'once' = 'all') =>
    shownTasks(tasks, { plan, state: 'all', sort }, 'en').map(({ id }) => id);
  expect(ids('next')).toEqual(['soon', 'late', 'never']);
  expect(ids('recent')).toEqual(['late', 'soon', 'never']);
  expect(ids('alpha')).toEqual(['soon', 'never', 'late']);
  expect(ids('next', 'once')).toEqual(['never']);
});
