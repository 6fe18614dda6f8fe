import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { SessionAggregate, TrackFigures } from '../../records.ts';
import { countWithheld, insightsFigures } from './figures.ts';
import { insightsTrackBlock } from './trackBlock.ts';

beforeAll(() => speak('en'));

const spec: ProgramSpec = {
  goal: { title: 'Run', category: 'health' },
  tracks: [
    {
      key: 'run',
      name: 'Running',
      method: 'train',
      settings: { weeks: [] },
      items: [{ key: 'x1', label: 'Long run', planned: {} }],
    },
  ],
  decks: [{ key: 'k1', deckId: 'deck-1', name: 'Muscles' }],
  resources: [],
};

const head = { name: 'Running', trackKey: 'run', adjustedShare: 0.254 };
const blockOf = (figures: TrackFigures, known: ProgramSpec | null = spec) =>
  insightsTrackBlock(t, figures, known, 'en');
/** The lines and rows of a track as somebody reads them. */
const readOf = (figures: TrackFigures) => {
  const { lines, table } = blockOf(figures);
  return [
    ...lines.slice(1).map(({ label, value }) => [label, value]),
    ...(table?.rows ?? []).map(({ label, cells }) => [label, ...cells]),
  ];
};

const running: TrackFigures = {
  ...head,
  method: 'train',
  sessionTypes: [
    { itemKey: 'x1', everLoggedShare: 1 },
    { itemKey: 'gone', everLoggedShare: null },
  ],
  mostSkippedWeek: 2,
  weeks: [{ week: 0, medianDoneShare: 0.5, metPlanShare: null }],
};

test.each<[TrackFigures, unknown[][]]>([
  [
    running,
    [
      ['Have ever logged “Long run”', '100%'],
      ['Have ever logged “gone”', null],
      ['Week skipped most often', 'Week 3 of the plan'],
      ['Week 1 of the plan', '50%', null],
    ],
  ],
  [
    {
      ...head,
      method: 'habit',
      onTrackShare: 0.8,
      weeks: [{ week: 0, medianRegularity: 0.755, atTargetShare: 0 }],
    },
    [
      ['Keep the habit', '80%'],
      ['Week 1', '76%', '0%'],
    ],
  ],
  [
    {
      ...head,
      method: 'milestones',
      steps: [
        {
          itemKey: 'x1',
          reachedShare: 1,
          reachedLateShare: 0.2,
          overdueShare: 0,
          medianDaysLate: 1,
        },
        {
          itemKey: 's',
          reachedShare: 0,
          reachedLateShare: 0,
          overdueShare: 1,
          medianDaysLate: null,
        },
      ],
    },
    [
      ['Long run', '100%', '20%', '0%', '1 day'],
      ['s', '0%', '0%', '100%', null],
    ],
  ],
  [
    {
      ...head,
      method: 'measure',
      anyReadingShare: 0.9,
      medianReadingsPerWeek: 2.25,
      atTargetShare: null,
      medianProgress: 0.4,
    },
    [
      ['Logged a reading', '90%'],
      ['Readings a week, median', '2.3'],
      ['Reached the target', null],
      ['Way covered, median', '40%'],
    ],
  ],
  [
    {
      ...head,
      method: 'repertoire',
      pieces: [{ itemKey: 'x1', masteredShare: 0.1, failureRate: 0.2, neverPractisedShare: 0.3 }],
    },
    [['Long run', '10%', '20%', '30%']],
  ],
  [
    {
      ...head,
      method: 'memorize',
      decks: [{ deckKey: 'k1', completionShare: 0.6, retention: 0.9 }],
      weakestCards: [],
    },
    [['Muscles', '60%', '90%']],
  ],
])('what a group makes of a track: $method', (figures, read) => {
  expect(readOf(figures)).toEqual(read);
});

test('a track says first how many adjusted it, and falls back on keys without its version', () => {
  expect(blockOf(running, null).lines.slice(0, 2)).toMatchObject([
    { key: 'adjusted', value: '25%' },
    { key: 'everLogged:x1', label: 'Have ever logged “x1”' },
  ]);
  const steady = blockOf({ ...running, mostSkippedWeek: null });
  expect(steady.lines.map(({ key }) => key)).not.toContain('mostSkipped');
});

test('what is withheld is counted, and never reads as nothing', () => {
  const aggregate: SessionAggregate = {
    versionNumber: 1,
    invited: 6,
    joined: 4,
    activeLast7Days: null,
    left: 0,
    weeks: [{ week: 0, share: null }],
    tracks: [{ ...running, mostSkippedWeek: null }],
  };
  expect(countWithheld(aggregate)).toBe(4);
  expect(countWithheld({ ...aggregate, activeLast7Days: 3, weeks: [], tracks: [] })).toBe(0);
  expect(insightsFigures(t, aggregate, 'en').map(({ value }) => value)).toEqual([
    '6',
    '4',
    null,
    '0',
  ]);
});
