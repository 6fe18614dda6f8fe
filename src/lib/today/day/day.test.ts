import type { GoalTrack, HabitProgress, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { DayItem } from '../channels.ts';
import { dayStateOf, ringOfDay } from './dayState.ts';
import { goalRingsOf } from './goalRings.ts';
import { headSentence } from './headSentence.ts';
import { commandOf } from './keys.ts';
import { nowCardOf } from './nowCard.ts';
import { nowQueueOf, type AgendaEntry } from './nowQueue.ts';
import { columnEstimate, placeBlocks, type Blocks } from './placement.ts';
import { rowTexts } from './rowTexts.ts';
import { tomorrowText } from './tomorrow.ts';

beforeAll(() => speak('en'));

const item = (when: DayItem['when'], kind: DayItem['kind'], more: Partial<DayItem> = {}) => ({
  key: `${kind} ${when} ${more.due ?? ''}`,
  kind,
  when,
  ...more,
});
const habit = (progress: Partial<HabitProgress>): HabitProgress => ({
  method: 'habit',
  state: 'on_track',
  meter: null,
  today: { due: true, done: 0, quota: 1 },
  week: { done: 0, expected: 7 },
  regularity: { done: 0, expected: 0 },
  streak: 0,
  streakUnit: 'day',
  days: [],
  ...progress,
});
const track = (id: string, progress: GoalTrack['progress'], more: Partial<GoalTrack> = {}) => ({
  id,
  goalId: 'g',
  name: id,
  method: 'habit' as const,
  settings: {},
  items: [],
  progress,
  ...more,
});
const goal = (id: string, tracks: GoalTrack[] = []): PersonalGoal => ({
  id,
  title: `Goal ${id}`,
  category: 'health',
  status: 'active',
  createdAt: '2027-01-01',
  doneAt: null,
  deadline: null,
  tracks,
});

test('what presses most comes first', () => {
  const now = Date.parse('2027-03-10T09:00Z');
  const entry = (key: string, at: number, more: Partial<AgendaEntry> = {}): AgendaEntry => {
    const begins = now + at * 60_000;
    return { key, at: begins, endsAt: null, label: key, place: null, quiet: false, ...more };
  };
  const queue = nowQueueOf({
    entries: [
      entry('soon', 1.5, { place: 'Room 4' }),
      entry('later', 61),
      entry('over', -5),
      entry('on', -30, { endsAt: now + 1 }),
      entry('quiet', 10, { quiet: true }),
    ],
    items: [
      item('today', 'habit'),
      item('today', 'measure'),
      item('today', 'cards', { count: 3 }),
      item('overdue', 'step'),
      item('overdue', 'step', { due: '2027-03-08' }),
      item('overdue', 'test', { due: '2027-03-01' }),
      item('done', 'habit'),
    ],
    drafts: [{ id: 'd', title: 'Reply', at: now }],
    now,
    hasAction: ({ kind }) => kind !== 'test',
  });
  const rowOf = ({ key }: DayItem) => ({
    icon: [0, 0, [], '', ''] as never,
    title: key,
    goal: 'Goal',
    detail: 'of today',
    hint: '',
    habit: false,
    action: { label: 'Go', href: '/' },
  });
  const cards = queue.map((one) => nowCardOf(one, { t, now, clock: () => '9:00', rowOf }));
  expect(cards.map((card) => [card?.title, card?.detail])).toEqual([
    ['on', 'until 9:00'],
    ['soon', 'in 2 minutes, at 9:00 · Room 4'],
    ['step overdue 2027-03-08', 'Goal · of today'],
    ['step overdue ', 'Goal · of today'],
    ['cards today ', 'Goal · of today'],
    ['habit today ', 'Goal · of today'],
    ['Draft: Reply', 'written for you'],
  ]);
});

test.each([
  [{ state: 'blank' }, 'Nothing is planned yet. What would you like to begin with?'],
  [{ state: 'allDone', done: 3 }, 'Everything is done for today.'],
  [{ state: 'allDone', done: 3, drafts: 1 }, '1 draft to read.'],
  [{}, 'Nothing presses today.'],
  [{ left: 1 }, '1 thing to do.'],
  [
    { left: 2, done: 1, next: '10:00', drafts: 1, asking: 1 },
    '2 more things to do, next appointment at 10:00 and 1 draft to read.',
  ],
] as const)('%j is told as "%s"', (told, sentence) => {
  const nothing = { state: 'open', left: 0, done: 0, next: null, drafts: 0, asking: 0 } as const;
  expect(headSentence(t, 'en', { ...nothing, ...told })).toBe(sentence);
});

test('the day is blank, open or done', () => {
  const [left, done, week] = [item('today', 'habit'), item('done', 'habit'), item('week', 'step')];
  expect(dayStateOf([], false)).toBe('blank');
  expect(dayStateOf([], true)).toBe('open');
  expect(dayStateOf([left, done], true)).toBe('open');
  expect(dayStateOf([done, week], false)).toBe('allDone');
  const cards = item('overdue', 'cards', { minutes: 4.2 });
  expect(ringOfDay([left, done, week, cards])).toMatchObject({ done: 1, asked: 3, minutes: 5 });
  expect(ringOfDay([week])).toMatchObject({ ratio: 0, full: false });
  expect(ringOfDay([done, week])).toMatchObject({ ratio: 1, full: true });
});

test('a ring shows how far a goal is on the whole, and its longest streak', () => {
  const tracks = [
    track('a', habit({ meter: 0.5, streak: 4 })),
    track('b', habit({ meter: 1, streak: 4, streakUnit: 'week' })),
    track('c', habit({ meter: Number.NaN, streak: 1 })),
  ];
  const items = [
    item('done', 'habit', { trackId: 'a' }),
    item('overdue', 'step', { goalId: 'g' }),
    item('week', 'step', { goalId: 'g' }),
    item('today', 'habit', { trackId: 'a', goalId: 'other' }),
  ];
  const goals = ['g', '2', '3', '4', '5'].map((id) => goal(id, id === 'g' ? tracks : []));
  const rings = goalRingsOf(goals, items);
  expect(rings).toHaveLength(4);
  expect(rings[0]).toMatchObject({ value: 0.75, asked: 2, done: 1, streak: { streakUnit: 'day' } });
  expect(rings[1]).toMatchObject({ value: null, asked: 0, streak: null });
});

test('rows say what they are part of, and until when', () => {
  const week = { done: 1, expected: 3 };
  const steps = [{ id: 's', label: 'Register', planned: {}, position: 0 }];
  const goals = [
    goal('g', [
      track('run', habit({ streakUnit: 'week', streak: 2, week })),
      track('race', null, { items: steps }),
    ]),
  ];
  const items = [
    item('today', 'cards', { minutes: 0.2, count: 1 }),
    item('today', 'habit', { trackId: 'run', name: 'Run' }),
    item('overdue', 'step', { trackId: 'race', itemId: 's', name: 'Race', due: '2027-03-01' }),
    item('week', 'test', { name: 'Capitals', due: '2027-03-12' }),
  ];
  const around = { t, locale: 'en', day: '2027-03-10', items, goals };
  const told = items.map((one) => Object.values(rowTexts(one, around)).join(' | '));
  expect(told).toEqual([
    'Revise |  | all your decks · about 1 min | 1 card',
    'Run | Goal g | 1 of 3 this week | 2 weeks in a row',
    'Register | Goal g | Race | due on 1 March',
    'Capitals |  | checkpoint | Friday 12 March',
  ]);
  const upcoming = [{ day: '2027-03-12', count: 4 }];
  expect(tomorrowText(t, { day: '2027-03-11', items, upcoming })).toBe(
    '1 step or checkpoint · 4 cards',
  );
});

test('no column gets much longer than the one beside it', () => {
  const blocks: Blocks = {
    now: 'act',
    allDone: false,
    todo: { rows: 6, titles: 0 },
    hasWeek: true,
    goals: 4,
    agenda: null,
    waiting: 5,
  };
  const place = (more: Partial<Blocks>) => placeBlocks(columnEstimate({ ...blocks, ...more }));
  expect(place({})).toEqual({ waitingInMain: false, goalsInRail: true });
  const agenda = { rows: 8, more: true };
  expect(place({ agenda })).toEqual({ waitingInMain: false, goalsInRail: false });
  expect(place({ agenda, todo: null })).toEqual({ waitingInMain: true, goalsInRail: false });
});

test.each([
  ['j', {}, 'next'],
  ['K', {}, 'previous'],
  ['ArrowDown', {}, null],
  ['ArrowDown', { onRow: true }, 'next'],
  ['Enter', { onRow: true }, 'run'],
  ['Enter', {}, null],
  ['h', { inHabit: true }, 'logHabit'],
  ['h', { onRow: true }, null],
  ['j', { inMain: false }, null],
] as const)('%s with %j means %s', (key, focus, command) => {
  const press = { key, ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };
  const focused = { inMain: true, onRow: false, inHabit: false, ...focus };
  expect(commandOf(press, focused)).toBe(command);
  expect(commandOf({ ...press, ctrlKey: true }, focused)).toBeNull();
});
