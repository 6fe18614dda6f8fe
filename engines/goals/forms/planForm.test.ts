import { expect, test } from 'vitest';
import type { ProgramSpec } from '../programSpec.ts';
import { layOut } from '../versions/layOut.ts';
import { keepKeys } from './keepKeys.ts';
import { checkPlan, planFormOf, reanchorPlan } from './planForm.ts';
import { blankHabitProgress, previewItemsOf, previewWeeksOf, weekFocusesOf } from './preview.ts';
import { newTrackForm } from './trackForm.ts';

const ANCHOR = '2025-03-01';
const NO_NAMES = new Map<string, string>();

/** A track of each method, with all that people can write. */
const spec: ProgramSpec = {
  goal: {
    title: 'Run ten kilometres',
    detail: 'In June',
    category: 'health',
    deadlineDays: 90,
    target: { value: 10.5, unit: 'km' },
  },
  tracks: [
    {
      key: 't1',
      name: 'Stretch',
      method: 'habit',
      cadence: 'daily',
      settings: { rhythm: { every: 'days', days: [1, 4] }, quota: 2 },
      target: { regularity: 0.9 },
    },
    {
      key: 't2',
      name: 'Pressure',
      method: 'measure',
      settings: { unit: 'mmHg', better: 'down', start: 140, start2: 90, rhythm: { every: 'day' } },
      target: { value: 120, value2: 80 },
    },
    {
      key: 't3',
      name: 'Race',
      method: 'milestones',
      items: [{ key: 's1', label: 'Sign up', planned: { dueDay: 0, how: 'Online' } }],
    },
    {
      key: 't4',
      name: 'Concert',
      method: 'repertoire',
      settings: { keepDays: 45, masterAfter: 7, rhythm: { every: 'week', times: 7 } },
      items: [
        { key: 'p1', label: 'Prelude', planned: { how: 'Slowly' } },
        { key: 'p2', label: 'Étude' },
      ],
    },
    {
      key: 't5',
      name: 'Running',
      method: 'train',
      settings: {
        weeks: [
          { week: 0, km: 12.5, sessions: 3, focus: 'Easy' },
          { week: 1, km: 0, sessions: 0 },
        ],
      },
      items: [{ key: 'x1', label: 'Long run', planned: { km: 8, how: 'Talk' } }],
    },
    {
      key: 't6',
      name: 'Words',
      method: 'memorize',
      items: [{ key: 'i1', deckKey: 'k1' }],
      target: { retention: 0.9 },
    },
  ],
  decks: [{ key: 'k1', deckId: 'deck-1', name: 'Italian' }],
  resources: [{ key: 'r1', artifactId: 'a1', title: 'Handbook' }],
};

test.each(['en', 'fr'])('a stored plan comes out of its form as it went in: %s', (locale) => {
  const check = checkPlan(planFormOf(spec, ANCHOR, locale), spec, NO_NAMES, locale);
  expect(check).toEqual({ spec, goal: [], tracks: {}, tooManyTracks: false });
});

test('seen from another first day, all days move along', () => {
  const moved = reanchorPlan(planFormOf(spec, ANCHOR, 'en'), '2025-03-04');
  expect(moved.goal.deadline).toBe('2025-06-02');
  expect(moved.tracks[2]?.milestones.steps[0]?.due).toBe('2025-03-04');
  expect(checkPlan(moved, spec, NO_NAMES, 'en').spec).toEqual(spec);
});

test('what is known keeps its key, what is new gets one of its own', () => {
  const form = planFormOf(spec, ANCHOR, 'en');
  const [, , race, concert, , words] = form.tracks;
  if (!race || !concert || !words) throw new Error('tracks are missing');
  const step = { label: 'Run', due: '2025-05-01', how: '' };
  race.milestones.steps = [
    { key: 's1', label: 'Register', due: ANCHOR, how: '' },
    { ...step },
    { ...step },
  ];
  concert.repertoire.pieces = 'PRELUDE\nNocturne';
  words.deckIds = ['deck-1', 'deck-2', 'deck-1'];
  const names = new Map([
    ['deck-1', 'Italiano'],
    ['deck-2', 'French'],
  ]);
  const next = checkPlan(form, spec, names, 'en').spec;
  const keys = next?.tracks.map((track) =>
    'items' in track ? track.items.map(({ key }) => key) : [],
  );
  expect(keys?.[2]?.[0]).toBe('s1');
  expect(keys?.[2]?.[2]).toBe(`${keys?.[2]?.[1]}-2`);
  expect(keys?.[3]?.[0]).toBe('p1');
  expect(new Set(keys?.[3])).toHaveProperty('size', 2);
  expect(keys?.[5]).toEqual(['i1', expect.stringMatching(/^i/)]);
  expect(next?.decks).toEqual([
    { key: 'k1', deckId: 'deck-1', name: 'Italiano' },
    { key: expect.stringMatching(/^k/), deckId: 'deck-2', name: 'French' },
  ]);
});

test('what was saved while somebody goes on writing keeps its key under another name', () => {
  const form = planFormOf(spec, ANCHOR, 'en');
  const step = { label: 'Run', due: '2025-05-01', how: '' };
  const type = { key: null, label: 'Intervals', how: '' };
  form.tracks[2]?.milestones.steps.push({ label: ' ', due: '', how: '' }, step);
  form.tracks[4]?.train.types.unshift(type);
  const itemsOf = (built: ProgramSpec | null) =>
    built?.tracks.flatMap((track) => ('items' in track ? track.items.map(({ key }) => key) : []));
  const saved = checkPlan(form, spec, NO_NAMES, 'en').spec;
  if (saved) keepKeys(form, saved);
  step.label = 'Run the race';
  type.label = 'Fast and slow';
  expect(itemsOf(checkPlan(form, saved, NO_NAMES, 'en').spec)).toEqual(itemsOf(saved));
});

test('a plan says what is wrong with it, each thing once', () => {
  const form = planFormOf(spec, ANCHOR, 'en');
  const problemsOf = (change: (changed: typeof form) => void) => {
    const changed = structuredClone(form);
    change(changed);
    const { spec: built, goal, tracks } = checkPlan(changed, spec, NO_NAMES, 'en');
    expect(built).toBeNull();
    return [...goal, ...Object.values(tracks).flat()];
  };
  const track = (at: number, change: (one: (typeof form.tracks)[number]) => void) =>
    problemsOf(({ tracks }) => {
      const one = tracks[at];
      if (one) change(one);
    });
  expect(problemsOf(({ goal }) => (goal.title = ' '))).toEqual(['titleMissing']);
  expect(problemsOf(({ goal }) => (goal.deadline = ANCHOR))).toEqual(['deadlineBeforeStart']);
  expect(problemsOf(({ goal }) => (goal.deadline = '2026-05-01'))).toEqual(['deadlineTooFar']);
  expect(problemsOf(({ goal }) => (goal.target = 'far'))).toEqual(['targetBad']);
  expect(problemsOf(({ goal }) => (goal.target = '0'))).toEqual(['targetBad']);
  expect(track(0, (one) => (one.name = ' '))).toEqual(['nameMissing']);
  expect(track(0, (one) => (one.habit.quota = 'x'))).toEqual(['fields']);
  expect(track(5, (one) => (one.deckIds = []))).toEqual(['noDeck']);
  const due = (day: string) =>
    track(2, ({ milestones }) => {
      for (const step of milestones.steps) step.due = day;
    });
  expect(due('2025-02-28')).toEqual(['beforeStart']);
  expect(due('2025-06-01')).toEqual(['fields']);
  const many = {
    ...form,
    tracks: Array.from({ length: 13 }, () => newTrackForm('habit', new Set())),
  };
  expect(checkPlan(many, null, NO_NAMES, 'en').tooManyTracks).toBe(true);
});

test('a deadline may fall on the last day of a plan, a step not', () => {
  const form = planFormOf(spec, ANCHOR, 'en');
  const last = '2026-04-25';
  form.goal.deadline = last;
  expect(checkPlan(form, spec, NO_NAMES, 'en').spec?.goal.deadlineDays).toBe(420);
  for (const step of form.tracks[2]?.milestones.steps ?? []) step.due = last;
  expect(checkPlan(form, spec, NO_NAMES, 'en').tracks).toEqual({ t3: ['tooFar'] });
});

test('a track is previewed with nothing done yet', () => {
  const [habit, , , concert, running] = layOut(spec, ANCHOR).tracks;
  if (!habit || !concert || !running) throw new Error('tracks are missing');
  expect(previewItemsOf(concert)[1]).toMatchObject({ id: 'p2', label: 'Étude', position: 1 });
  expect(weekFocusesOf(running, ANCHOR)).toEqual([{ n: 1, focus: 'Easy' }]);
  // A plan of other years.
  expect(weekFocusesOf(running, '2027-03-01')).toEqual([]);
  // The first of March is a Saturday in the ninth week.
  expect(previewWeeksOf(running)).toMatchObject([
    { week: '2025-W09', plannedKm: 12.5, plannedSessions: 3, km: 0 },
    { week: '2025-W10', plannedKm: null, plannedSessions: null },
  ]);
  const { days, today, week } = blankHabitProgress(habit, ANCHOR);
  expect(days).toHaveLength(28);
  expect(
    days
      .filter(({ due }) => due)
      .map(({ day }) => day)
      .slice(0, 2),
  ).toEqual(['2025-03-03', '2025-03-06']);
  expect([today, week]).toEqual([
    { due: false, done: 0, quota: 2 },
    { done: 0, expected: 0 },
  ]);
});
