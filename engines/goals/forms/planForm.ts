import * as v from 'valibot';
import {
  goalTarget,
  LONGEST_PLAN_DAYS,
  MOST_TRACKS,
  type GoalArea,
  type GoalTarget,
} from '../contract.ts';
import { addDays, dayOffset } from '../days.ts';
import { programSpec, type ProgramSpec, type SpecDeck } from '../programSpec.ts';
import { keyMaker } from './makeKey.ts';
import { readNumber, typedNumber } from './numbers.ts';
import { specTrackOf, trackFormOf, type TrackForm, type TrackProblem } from './trackForm.ts';

export interface PlanGoal {
  title: string;
  detail: string;
  category: GoalArea;
  deadline: string;
  target: string;
  targetUnit: GoalTarget['unit'];
}

/** A whole plan as it is edited, with days as they fall when somebody begins on the anchor. */
export interface PlanForm {
  anchor: string;
  goal: PlanGoal;
  tracks: TrackForm[];
  resources: ProgramSpec['resources'];
}

export type GoalProblem = 'titleMissing' | 'deadlineBeforeStart' | 'deadlineTooFar' | 'targetBad';

export interface PlanCheck {
  /** Null while anything is wrong. */
  spec: ProgramSpec | null;
  goal: GoalProblem[];
  /** By the key of the track, of those that have some. */
  tracks: Record<string, TrackProblem[]>;
  tooManyTracks: boolean;
}

export function planFormOf(
  { goal, tracks, decks, resources }: ProgramSpec,
  anchor: string,
  locale: string,
): PlanForm {
  const { title, detail = '', category, deadlineDays, target } = goal;
  return {
    anchor,
    goal: {
      title,
      detail,
      category,
      deadline: deadlineDays ? addDays(anchor, deadlineDays) : '',
      target: typedNumber(target?.value, locale),
      targetUnit: target?.unit ?? 'km',
    },
    tracks: tracks.map((track) => trackFormOf(track, anchor, decks, locale)),
    resources: resources.map((resource) => ({ ...resource })),
  };
}

/** Seen from another first day; how far its days lie from that stays as it is. */
export function reanchorPlan(form: PlanForm, anchor: string): PlanForm {
  const shift = dayOffset(form.anchor, anchor);
  if (!shift) return { ...form, anchor };
  const moved = (day: string) => (day ? addDays(day, shift) : '');
  return {
    ...form,
    anchor,
    goal: { ...form.goal, deadline: moved(form.goal.deadline) },
    tracks: form.tracks.map((track) => ({
      ...track,
      milestones: {
        steps: track.milestones.steps.map((step) => ({ ...step, due: moved(step.due) })),
      },
    })),
  };
}

export const deadlineDaysOf = ({ deadline }: PlanGoal, anchor: string): number | null =>
  dayOffset(anchor, deadline);

export function goalProblems(goal: PlanGoal, anchor: string, locale: string): GoalProblem[] {
  const days = deadlineDaysOf(goal, anchor);
  const problems: GoalProblem[] = [];
  if (!goal.title.trim()) problems.push('titleMissing');
  if (days !== null && days < 1) problems.push('deadlineBeforeStart');
  if (days !== null && days > LONGEST_PLAN_DAYS) problems.push('deadlineTooFar');
  if (targetIn(goal, locale) === null) problems.push('targetBad');
  return problems;
}

/** Undefined when none is typed, null for what can't be one. */
function targetIn(goal: PlanGoal, locale: string): GoalTarget | null | undefined {
  if (!goal.target.trim()) return undefined;
  const target = { value: readNumber(goal.target, locale), unit: goal.targetUnit };
  return v.is(goalTarget, target) ? target : null;
}

/** `deckNames` tells what decks are called now, by their ids. */
export function checkPlan(
  form: PlanForm,
  previous: ProgramSpec | null,
  deckNames: ReadonlyMap<string, string>,
  locale: string,
): PlanCheck {
  const { anchor, resources } = form;
  const goal = goalProblems(form.goal, anchor, locale);
  const deadlineDays = deadlineDaysOf(form.goal, anchor);
  const decks = registry(previous?.decks ?? [], deckNames);
  const built = form.tracks.map((track) => ({
    key: track.key,
    ...specTrackOf(track, {
      anchor,
      locale,
      deadlineDays: goal.length > 0 ? null : deadlineDays,
      deckKeyOf: decks.keyOf,
    }),
  }));
  const wrong = built.filter(({ problems }) => problems.length > 0);
  const tooManyTracks = form.tracks.length > MOST_TRACKS;
  const detail = form.goal.detail.trim();
  const target = targetIn(form.goal, locale);
  const spec = {
    goal: {
      title: form.goal.title.trim(),
      ...(detail && { detail }),
      category: form.goal.category,
      ...(deadlineDays !== null && { deadlineDays }),
      ...(target && { target }),
    },
    tracks: built.flatMap(({ track }) => track ?? []),
    decks: [...decks.used.values()],
    resources,
  };
  const isSound = goal.length + wrong.length === 0 && !tooManyTracks && v.is(programSpec, spec);
  return {
    spec: isSound ? spec : null,
    goal,
    tracks: Object.fromEntries(wrong.map(({ key, problems }) => [key, problems])),
    tooManyTracks,
  };
}

/** The decks of a plan. Who had a key keeps it. */
function registry(previous: readonly SpecDeck[], names: ReadonlyMap<string, string>) {
  const makeKey = keyMaker(previous.map(({ key }) => key));
  const used = new Map<string, SpecDeck>();
  return {
    used,
    keyOf(deckId: string): string {
      const known = used.get(deckId);
      if (known) return known.key;
      const before = previous.find((deck) => deck.deckId === deckId);
      const key = before?.key ?? makeKey('k', deckId);
      used.set(deckId, { key, deckId, name: names.get(deckId) ?? before?.name ?? key });
      return key;
    },
  };
}
