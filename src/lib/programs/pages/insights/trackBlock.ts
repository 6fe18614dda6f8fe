import type { TrackMethod } from '@dovrane/engines/goals/contract.ts';
import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { TrackFigures } from '../../records.ts';
import { deckLabel, itemLabel, numberText, shareText, type Figure } from './figures.ts';

export interface FigureTable {
  columns: string[];
  rows: { key: string; label: string; cells: (string | null)[] }[];
}

/** What the page says of one track. */
export interface TrackBlock {
  key: string;
  name: string;
  method: TrackMethod;
  lines: Figure[];
  table: FigureTable | null;
  /** Those that most get wrong, each with how often. */
  cards: { front: string; rate: string }[];
}

type Of<Method extends TrackMethod> = Extract<TrackFigures, { method: Method }>;
type Part = Partial<Pick<TrackBlock, 'lines' | 'table' | 'cards'>>;

interface Words {
  t: Translate;
  share: (share: number | null) => string | null;
  number: (number: number | null) => string | null;
  item: (itemKey: string) => string;
  deck: (deckKey: string) => string;
}

export function insightsTrackBlock(
  t: Translate,
  figures: TrackFigures,
  spec: ProgramSpec | null,
  locale: string,
): TrackBlock {
  const { trackKey: key, name, method, adjustedShare } = figures;
  const words: Words = {
    t,
    share: (share) => shareText(share, locale),
    number: (number) => numberText(number, locale),
    item: (itemKey) => itemLabel(spec, key, itemKey),
    deck: (deckKey) => deckLabel(spec, deckKey),
  };
  const { lines = [], table = null, cards = [] } = partOf(figures, words);
  const adjusted = {
    key: 'adjusted',
    label: t('programs.insights.adjusted'),
    value: words.share(adjustedShare),
  };
  return { key, name, method, lines: [adjusted, ...lines], table, cards };
}

function partOf(figures: TrackFigures, words: Words): Part {
  switch (figures.method) {
    case 'train':
      return trainPart(figures, words);
    case 'habit':
      return habitPart(figures, words);
    case 'milestones':
      return stepsPart(figures, words);
    case 'measure':
      return measurePart(figures, words);
    case 'repertoire':
      return piecesPart(figures, words);
    case 'memorize':
      return decksPart(figures, words);
  }
}

function trainPart({ sessionTypes, mostSkippedWeek, weeks }: Of<'train'>, words: Words): Part {
  const { t, share, item } = words;
  const weekName = (week: number) => t('programs.insights.planWeek', { n: week + 1 });
  const lines: Figure[] = sessionTypes.map(({ itemKey, everLoggedShare }) => ({
    key: `everLogged:${itemKey}`,
    label: t('programs.insights.train.everLogged', { label: item(itemKey) }),
    value: share(everLoggedShare),
  }));
  if (mostSkippedWeek !== null) {
    lines.push({
      key: 'mostSkipped',
      label: t('programs.insights.train.mostSkipped'),
      value: weekName(mostSkippedWeek),
    });
  }
  return {
    lines,
    table: {
      columns: [t('programs.insights.train.medianDone'), t('programs.insights.train.metPlan')],
      rows: weeks.map(({ week, medianDoneShare, metPlanShare }) => ({
        key: `week:${week}`,
        label: weekName(week),
        cells: [share(medianDoneShare), share(metPlanShare)],
      })),
    },
  };
}

const habitPart = ({ onTrackShare, weeks }: Of<'habit'>, { t, share }: Words): Part => ({
  lines: [
    { key: 'onTrack', label: t('programs.insights.habit.onTrack'), value: share(onTrackShare) },
  ],
  table: {
    columns: [t('programs.insights.habit.medianRegularity'), t('programs.insights.habit.atTarget')],
    rows: weeks.map(({ week, medianRegularity, atTargetShare }) => ({
      key: `week:${week}`,
      label: t('programs.insights.weekFromStart', { n: week + 1 }),
      cells: [share(medianRegularity), share(atTargetShare)],
    })),
  },
});

const stepsPart = ({ steps }: Of<'milestones'>, { t, share, number, item }: Words): Part => ({
  table: {
    columns: [
      t('programs.insights.milestones.reached'),
      t('programs.insights.milestones.reachedLate'),
      t('programs.insights.milestones.overdue'),
      t('programs.insights.milestones.medianDaysLate'),
    ],
    rows: steps.map((step) => {
      const days = number(step.medianDaysLate);
      return {
        key: `item:${step.itemKey}`,
        label: item(step.itemKey),
        cells: [
          share(step.reachedShare),
          share(step.reachedLateShare),
          share(step.overdueShare),
          days && t('programs.insights.milestones.days', { n: days }),
        ],
      };
    }),
  },
});

const measurePart = (figures: Of<'measure'>, { t, share, number }: Words): Part => ({
  lines: [
    {
      key: 'anyReading',
      label: t('programs.insights.measure.anyReading'),
      value: share(figures.anyReadingShare),
    },
    {
      key: 'readingsPerWeek',
      label: t('programs.insights.measure.readingsPerWeek'),
      value: number(figures.medianReadingsPerWeek),
    },
    {
      key: 'atTarget',
      label: t('programs.insights.measure.atTarget'),
      value: share(figures.atTargetShare),
    },
    {
      key: 'progress',
      label: t('programs.insights.measure.progress'),
      value: share(figures.medianProgress),
    },
  ],
});

const piecesPart = ({ pieces }: Of<'repertoire'>, { t, share, item }: Words): Part => ({
  table: {
    columns: [
      t('programs.insights.repertoire.mastered'),
      t('programs.insights.repertoire.failureRate'),
      t('programs.insights.repertoire.neverPractised'),
    ],
    rows: pieces.map(({ itemKey, masteredShare, failureRate, neverPractisedShare }) => ({
      key: `item:${itemKey}`,
      label: item(itemKey),
      cells: [share(masteredShare), share(failureRate), share(neverPractisedShare)],
    })),
  },
});

const decksPart = ({ decks, weakestCards }: Of<'memorize'>, words: Words): Part => {
  const { t, share, deck } = words;
  return {
    table: {
      columns: [
        t('programs.insights.memorize.completion'),
        t('programs.insights.memorize.retention'),
      ],
      rows: decks.map(({ deckKey, completionShare, retention }) => ({
        key: `deck:${deckKey}`,
        label: deck(deckKey),
        cells: [share(completionShare), share(retention)],
      })),
    },
    cards: weakestCards.map(({ front, failureRate }) => ({
      front,
      rate: share(failureRate) ?? '',
    })),
  };
};
