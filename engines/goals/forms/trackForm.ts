import type { InferOutput } from 'valibot';
import { LONGEST_PLAN_DAYS, type memorizeTarget, type TrackMethod } from '../contract.ts';
import { addDays, dayOffset } from '../days.ts';
import type { SpecDeck, SpecTrack } from '../programSpec.ts';
import { habitBody, habitFormOf, type HabitForm } from './habitForm.ts';
import { keyMaker, makeKey } from './makeKey.ts';
import { measureBody, measureFormOf, type MeasureForm } from './measureForm.ts';
import {
  emptyStep,
  milestoneProblems,
  type MilestonesForm,
  type StepRow,
} from './milestonesForm.ts';
import { typedNumber } from './numbers.ts';
import {
  piecesIn,
  plannedHow,
  repertoireBody,
  repertoireFormOf,
  type RepertoireForm,
} from './repertoireForm.ts';
import {
  cutType,
  emptyTraining,
  readWeekRow,
  trainProblems,
  type TrainForm,
  type TrainProblem,
} from './trainForm.ts';

/** A track of a programme as it is edited. Only the form of its own method is read. */
export interface TrackForm {
  key: string;
  method: TrackMethod;
  name: string;
  cadence?: unknown;
  habit: HabitForm;
  measure: MeasureForm;
  milestones: MilestonesForm;
  repertoire: RepertoireForm;
  /** Of pieces that exist already, by their labels in lower case. */
  pieceKeys: Record<string, string>;
  train: TrainForm;
  deckIds: string[];
  /** Of the items that stand for decks, by the keys of these. */
  deckItemKeys: Record<string, string>;
  memorizeTarget?: InferOutput<typeof memorizeTarget>;
}

/** "fields": the fields of the method say themselves what is wrong. */
export type TrackProblem =
  'nameMissing' | 'fields' | 'beforeStart' | 'tooFar' | 'noDeck' | TrainProblem;

export function newTrackForm(
  method: TrackMethod,
  taken: ReadonlySet<string>,
  seed = Math.random().toString(36).slice(2),
): TrackForm {
  return {
    key: makeKey('t', seed, taken),
    method,
    name: '',
    habit: habitFormOf(),
    measure: measureFormOf(''),
    milestones: { steps: [emptyStep()] },
    repertoire: repertoireFormOf(),
    pieceKeys: {},
    train: emptyTraining(),
    deckIds: [],
    deckItemKeys: {},
  };
}

export function trackFormOf(
  track: SpecTrack,
  anchor: string,
  decks: readonly SpecDeck[],
  locale: string,
): TrackForm {
  const form: TrackForm = {
    ...newTrackForm(track.method, new Set(), track.key),
    key: track.key,
    name: track.name,
    ...(track.cadence !== undefined && { cadence: track.cadence }),
  };
  switch (track.method) {
    case 'habit':
      return { ...form, habit: habitFormOf(track.settings, track.target) };
    case 'measure':
      return { ...form, measure: measureFormOf(locale, track.settings, track.target) };
    case 'milestones': {
      const steps = track.items.map(({ key, label, planned: { dueDay, how = '' } }) => ({
        key,
        label,
        due: addDays(anchor, dueDay),
        how,
      }));
      return { ...form, milestones: { steps: steps.length > 0 ? steps : [emptyStep()] } };
    }
    case 'repertoire':
      return {
        ...form,
        repertoire: {
          ...repertoireFormOf(track.settings),
          pieces: track.items.map(({ label }) => label).join('\n'),
          hows: track.items.map(({ planned }) => planned?.how ?? ''),
        },
        pieceKeys: Object.fromEntries(
          track.items.map(({ key, label }) => [label.toLowerCase(), key]),
        ),
      };
    case 'train':
      return { ...form, train: trainFormOf(track, locale) };
    case 'memorize':
      return {
        ...form,
        deckIds: track.items.flatMap(
          ({ deckKey }) => decks.find(({ key }) => key === deckKey)?.deckId ?? [],
        ),
        deckItemKeys: Object.fromEntries(track.items.map(({ key, deckKey }) => [deckKey, key])),
        ...(track.target && { memorizeTarget: track.target }),
      };
  }
}

type Training = Extract<SpecTrack, { method: 'train' }>;

const trainFormOf = ({ settings, items }: Training, locale: string): TrainForm => ({
  weeks: settings.weeks
    .map(({ week, km, sessions, focus = '' }) => ({
      week: Number(week),
      km: typedNumber(km, locale),
      sessions: `${sessions}`,
      focus,
    }))
    .toSorted((one, other) => one.week - other.week),
  types: items.map(({ key, label, planned }) => {
    const { how = '', ...others } = planned ?? {};
    return { key, label, how, ...(planned && { planned: others }) };
  }),
});

/** What a track has to know of its plan. */
export interface PlanContext {
  anchor: string;
  locale: string;
  deadlineDays: number | null;
  /** The key that a deck has in the plan. */
  deckKeyOf(deckId: string): string;
}

export function specTrackOf(
  form: TrackForm,
  context: PlanContext,
): { track: SpecTrack | null; problems: TrackProblem[] } {
  const name = form.name.trim();
  const { track, problems } = BUILDERS[form.method](form, context);
  const all: TrackProblem[] = name ? problems : ['nameMissing', ...problems];
  if (!track || all.length > 0) return { track: null, problems: all };
  const { key, cadence } = form;
  return {
    track: { ...track, key, name, ...(cadence !== undefined && { cadence }) },
    problems: [],
  };
}

/** A track without its name and key. */
type Bare = SpecTrack extends infer Track
  ? Track extends SpecTrack
    ? Omit<Track, 'key' | 'name' | 'cadence'>
    : never
  : never;
type Built = { track: Bare | null; problems: TrackProblem[] };

const BUILDERS: Record<TrackMethod, (form: TrackForm, context: PlanContext) => Built> = {
  habit({ habit }) {
    const body = habitBody('-', habit);
    if (!body) return WRONG_FIELDS;
    const { settings } = body;
    return sound({ method: 'habit', settings, target: { regularity: habit.regularity } });
  },
  measure({ measure }, { locale }) {
    const body = measureBody('-', measure, locale);
    if (!body) return WRONG_FIELDS;
    const { settings, target } = body;
    return sound({ method: 'measure', settings, ...(target && { target }) });
  },
  milestones({ milestones }, { anchor, deadlineDays }) {
    const deadline = deadlineDays === null ? null : addDays(anchor, deadlineDays);
    const problems: TrackProblem[] =
      milestoneProblems(milestones, deadline, null).length > 0 ? ['fields'] : [];
    const kept = milestones.steps.flatMap((step) => {
      const dueDay = dayOffset(anchor, step.due);
      return step.label.trim() && dueDay !== null ? [{ ...step, dueDay }] : [];
    });
    if (kept.some(({ dueDay }) => dueDay < 0)) problems.push('beforeStart');
    if (kept.some(({ dueDay }) => dueDay >= LONGEST_PLAN_DAYS)) problems.push('tooFar');
    return { track: { method: 'milestones', items: stepItems(kept) }, problems };
  },
  repertoire({ repertoire, pieceKeys }) {
    const body = repertoireBody('-', repertoire);
    if (!body) return WRONG_FIELDS;
    const keyOf = keyMaker(Object.values(pieceKeys));
    const items = piecesIn(repertoire.pieces).map((label, at) => ({
      key: pieceKeys[label.toLowerCase()] ?? keyOf('p', label),
      label,
      ...plannedHow(repertoire.hows[at]),
    }));
    return sound({ method: 'repertoire', settings: body.settings ?? {}, items });
  },
  train({ train }, { deadlineDays, locale }) {
    const weeks = train.weeks
      .flatMap((row) => readWeekRow(row, locale) ?? [])
      .toSorted((one, other) => one.week - other.week);
    return {
      track: { method: 'train', settings: { weeks }, items: typeItems(train) },
      problems: trainProblems(train, deadlineDays, locale),
    };
  },
  memorize({ deckIds, deckItemKeys, memorizeTarget: target }, { deckKeyOf }) {
    const keyOf = keyMaker(Object.values(deckItemKeys));
    const items = [...new Set(deckIds)].map((deckId) => {
      const deckKey = deckKeyOf(deckId);
      return { key: deckItemKeys[deckKey] ?? keyOf('i', deckKey), deckKey };
    });
    return {
      track: { method: 'memorize', items, ...(target && { target }) },
      problems: items.length > 0 ? [] : ['noDeck'],
    };
  },
};

const WRONG_FIELDS: Built = { track: null, problems: ['fields'] };
const sound = (track: Bare): Built => ({ track, problems: [] });

function stepItems(steps: readonly (StepRow & { dueDay: number })[]) {
  const keyOf = keyMaker(steps.flatMap(({ key }) => key ?? []));
  return steps.map(({ key, dueDay, ...step }) => {
    const label = step.label.trim();
    const how = step.how.trim();
    return { key: key ?? keyOf('s', label), label, planned: { dueDay, ...(how && { how }) } };
  });
}

function typeItems({ types }: TrainForm) {
  const named = types.filter(({ label }) => label.trim());
  const keyOf = keyMaker(named.flatMap(({ key }) => key ?? []));
  return named.map(({ key, planned, ...type }) => {
    const label = cutType(type.label);
    const how = type.how.trim();
    return {
      key: key ?? keyOf('s', label),
      label,
      ...((planned || how) && { planned: { ...planned, ...(how && { how }) } }),
    };
  });
}
