import { addDays, mondayOf, weekAfter } from '@dovrane/engines/goals/days.ts';
import { habitProgress } from '@dovrane/engines/goals/progress/habitProgress.ts';
import { measureProgress } from '@dovrane/engines/goals/progress/measureProgress.ts';
import { memorizeProgress } from '@dovrane/engines/goals/progress/memorizeProgress.ts';
import {
  milestonesProgress,
  repertoireProgress,
} from '@dovrane/engines/goals/progress/stepsProgress.ts';
import { trainProgress } from '@dovrane/engines/goals/progress/trainProgress.ts';
import type { GoalTrack, PersonalGoal, TrackItem } from '@dovrane/engines/goals/records.ts';

// A goal that is followed in each way, for tests.

/** A Wednesday. */
export const SAMPLE_TODAY = '2027-03-10';
const day = (back: number) => addDays(SAMPLE_TODAY, -back);
const asOf = { today: SAMPLE_TODAY, since: day(60), deadline: day(-80) };

const items = (planned: readonly [string, TrackItem['planned']][]): TrackItem[] =>
  planned.map(([label, plan], position) => ({
    id: label.toLowerCase().replaceAll(' ', '-'),
    label,
    planned: plan,
    position,
  }));

const steps = items([
  ['Sign up', { due: day(20), how: 'On the website of the club' }],
  ['Buy shoes', { due: day(3) }],
  ['Run five kilometres', { due: day(-20) }],
]);
const pieces = items(
  ['Prelude', 'Nocturne', 'Étude', 'Waltz', 'Mazurka', 'Ballade', 'Fantasy'].map((label, at) => [
    label,
    at === 0 ? { how: 'Left hand first' } : {},
  ]),
);
const sessions = items([
  ['Easy run', { how: 'So that you could talk' }],
  ['Long run', {}],
]);

const rhythm = { every: 'days' as const, days: [1, 3, 5] };
const weeks = Array.from({ length: 10 }, (_, at) => ({
  week: weekAfter(SAMPLE_TODAY, at - 3),
  km: 10 + 2 * at,
  sessions: 3,
  ...(at === 3 && { focus: 'Stay slow' }),
}));
const measure = { unit: 'kg', better: 'down', start: 84 } as const;

const track = (
  method: GoalTrack['method'],
  name: string,
  rest: Partial<GoalTrack> & Pick<GoalTrack, 'progress'>,
): GoalTrack => ({ id: method, goalId: 'goal', name, method, settings: {}, items: [], ...rest });

export const sampleGoal: PersonalGoal = {
  id: 'goal',
  title: 'Run ten kilometres',
  category: 'health',
  status: 'active',
  createdAt: `${day(60)}T08:00:00Z`,
  doneAt: null,
  deadline: asOf.deadline,
  tracks: [
    track('train', 'Running', {
      settings: { weeks },
      items: sessions,
      progress: trainProgress(
        weeks,
        [1, 2, 8, 10, 12, 16, 22].map((back) => ({
          day: day(back),
          measures: { distanceM: 4500, durationS: 1600 },
        })),
        asOf,
      ),
    }),
    track('habit', 'Stretching', {
      settings: { rhythm },
      nextRun: `${mondayOf(day(-7))}T07:00:00Z`,
      progress: habitProgress(
        { rhythm },
        undefined,
        [2, 5, 7, 9, 14, 16, 19, 21].map((back) => ({ day: day(back), measures: {} })),
        asOf,
      ),
    }),
    track('measure', 'Weight', {
      settings: measure,
      target: { value: 76 },
      progress: measureProgress(
        measure,
        { value: 76 },
        [40, 30, 22, 15, 8, 1].map((back, at) => ({
          day: day(back),
          measures: { value: 84 - at },
        })),
        asOf,
      ),
    }),
    track('milestones', 'Up to the race', {
      items: steps,
      progress: milestonesProgress(
        steps,
        [{ day: day(18), itemId: 'sign-up', measures: {} }],
        asOf,
      ),
    }),
    track('repertoire', 'Pieces for the concert', {
      items: pieces,
      progress: repertoireProgress(
        {},
        pieces,
        [
          { day: day(4), itemId: 'nocturne', measures: { outcome: 'failed' } },
          ...[50, 49, 48].map((back) => ({
            day: day(back),
            itemId: 'waltz',
            measures: { outcome: 'ok' as const },
          })),
        ],
        asOf,
      ),
    }),
    track('memorize', 'Words for the route', {
      items: [{ id: 'deck', deckId: 'deck', deckName: 'French', planned: {}, position: 0 }],
      progress: memorizeProgress([{ recall: 0.9, isLearned: true, isDue: false }], undefined),
    }),
  ],
};
