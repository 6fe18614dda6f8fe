import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { layOut } from '@dovrane/engines/goals/versions/layOut.ts';
import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { VersionChange } from '../records.ts';
import { joinPayloadOf, joinProblems, readJoinForm } from './joinForm.ts';
import { joinPreviewOf } from './joinPreview.ts';
import { groupVersionChanges, keptAtFirst } from './versionChanges.ts';

beforeAll(() => speak('en'));

const tracks: ProgramSpec['tracks'] = [
  {
    key: 'run',
    name: 'Running',
    method: 'train',
    settings: {
      weeks: [
        { week: 0, km: 5.4, sessions: 2 },
        { week: 1, km: 6.4, sessions: 3 },
      ],
    },
    items: [],
  },
  {
    key: 'stretch',
    name: 'Stretching',
    method: 'habit',
    settings: { rhythm: { every: 'week', times: 3 }, quota: 2 },
    target: { regularity: 0.8 },
  },
  {
    key: 'weight',
    name: 'Weight',
    method: 'measure',
    settings: { unit: 'kg', better: 'down', rhythm: { every: 'day' } },
    target: { value: 70 },
  },
  {
    key: 'pressure',
    name: 'Pressure',
    method: 'measure',
    settings: { unit: 'mmHg', better: 'down' },
  },
  {
    key: 'steps',
    name: 'Steps',
    method: 'milestones',
    items: [
      { key: 'race', label: 'Race', planned: { dueDay: 55 } },
      { key: 'shoes', label: 'Shoes', planned: { dueDay: 1 } },
    ],
  },
  {
    key: 'words',
    name: 'Words',
    method: 'memorize',
    items: [
      { key: 'a', deckKey: 'body' },
      { key: 'b', deckKey: 'gone' },
    ],
  },
];

const preview = () => {
  const spec = { goal: { title: 'Five km', category: 'health' as const }, tracks };
  const laidOut = layOut({ ...spec, decks: [], resources: [] }, '2027-01-04');
  const decks = [
    { key: 'body', name: 'The body', cards: 12 },
    { key: 'other', name: 'Other', cards: 99 },
  ];
  return joinPreviewOf(t, { tracks: laidOut.tracks, decks }, 'en');
};

test('each track says what it asks for, from the first day on', () => {
  expect(preview().map(({ lines, items }) => [lines, items.map((item) => item.label)])).toEqual([
    [['2 weeks, 5 sessions, 12 km'], []],
    [['Rhythm: 3 times a week, 2 times a day', 'to keep 80% of the time'], []],
    [['Unit: Kilograms', 'every day', 'target: 70\u00A0kg'], []],
    [['Unit: Blood pressure (mmHg)'], []],
    [['2 steps'], ['Shoes', 'Race']],
    [['12 cards in 2 decks'], ['The body']],
  ]);
  expect(preview()[4]?.items[0]?.when).toBe('5 Jan');
  const reminding = preview().filter(({ cadence }) => cadence !== undefined);
  expect(reminding.map(({ key }) => key)).toEqual(['run', 'stretch', 'weight']);
});

const followers = [
  { userId: 'ann', name: 'Ann' },
  { userId: 'bo', name: 'Bo' },
];

/** What the form answers with these fields. */
function answer(fields: Record<string, string>) {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.set(name, value);
  const values = readJoinForm(form, followers, preview());
  return {
    payload: joinPayloadOf(values, preview(), 'en'),
    problems: joinProblems(values, preview(), 'en').map(({ kind, name }) => `${kind} ${name}`),
  };
}

test.each([
  ['nothing', {}, {}],
  [
    'reminders, where there are any',
    { 'cadence:run': 'on', 'cadence:steps': 'on' },
    { cadences: [{ trackKey: 'run' }] },
  ],
  [
    'first readings',
    { 'baseline:weight': ' 72.5 ', 'baseline:pressure': '120', 'baseline:pressure:2': '80' },
    {
      baseline: [
        { trackKey: 'weight', value: 72.5 },
        { trackKey: 'pressure', value: 120, value2: 80 },
      ],
    },
  ],
  ['blanks for a reading', { 'baseline:weight': '  ', 'baseline:weight:2': '3' }, {}],
  [
    'tracks for one follower, nothing for the other',
    {
      'share:ann:scope': 'tracks',
      'share:ann:track:weight': 'on',
      'share:ann:track:run': 'on',
      'share:ann:level': 'more',
      'share:bo:scope': 'some',
      'share:bo:track:weight': 'on',
    },
    {
      shares: [{ userId: 'ann', scope: 'tracks', trackKeys: ['run', 'weight'], level: 'progress' }],
    },
  ],
  [
    'everything with the log, and tracks of which none is chosen',
    {
      'share:ann:scope': 'tracks',
      'share:bo:scope': 'all',
      'share:bo:track:weight': 'on',
      'share:bo:level': 'log',
    },
    { shares: [{ userId: 'bo', scope: 'all', trackKeys: [], level: 'log' }] },
  ],
])('an invitation is answered with %s', (_, fields, payload) => {
  expect(answer(fields)).toEqual({ payload, problems: [] });
});

test('a reading that is none, or half of one, is no answer', () => {
  expect(answer({ 'baseline:weight': 'a lot', 'baseline:pressure': '120' })).toEqual({
    payload: null,
    problems: ['baselineBad Weight', 'baselineHalf Pressure'],
  });
});

test('a new version is told track by track, what concerns all of it first', () => {
  const change = (kind: VersionChange['kind'], more: Partial<VersionChange>): VersionChange => ({
    kind,
    trackKey: 'run',
    itemKey: null,
    deckKey: null,
    name: null,
    ...more,
  });
  const cards = { added: 2, changed: 0, removed: 1 };
  const habit = (times: number) => ({
    name: 'Running',
    method: 'habit' as const,
    settings: { rhythm: { every: 'week', times } },
  });
  const changes = [
    change('track_changed', {
      name: 'Running',
      adjusted: true,
      heads: { mine: habit(3), next: { ...habit(4), name: 'Slow running' } },
    }),
    change('item_moved', { name: 'Long run', itemKey: 'long', adjusted: true }),
    change('track_added', { name: 'Sleep', trackKey: 'sleep', adjusted: true }),
    change('goal_changed', { trackKey: null }),
    change('deck_changed', { name: 'Words', deckKey: 'words', cards }),
    change('deck_changed', { deckKey: 'other' }),
  ];
  const groups = groupVersionChanges(t, { changes }, 'en');
  expect(groups.map(({ name, rows }) => [name, rows.map(({ text }) => text)])).toEqual([
    [null, ['The goal itself changes.']],
    [
      'Running',
      [
        '“Running” changes. You had adjusted it.',
        'On another day: Long run. You had already moved it.',
        'Words: 2 new cards and 1 removed card',
        'Cards: the same cards',
      ],
    ],
    ['Sleep', ['“Sleep” is added.']],
  ]);
  const rows = groups.flatMap((group) => group.rows);
  expect(rows.filter(({ keepable }) => keepable)).toHaveLength(1);
  expect(rows.flatMap(({ difference }) => difference ?? [])).toEqual([
    {
      mine: 'Running · Rhythm: 3 times a week',
      next: 'Slow running · Rhythm: 4 times a week',
    },
  ]);
  expect(keptAtFirst({ changes })).toEqual(['run']);
});
