import type { GoalArea, GoalTarget, TrackMethod, TrackState } from './contract.ts';

/** Weekly, the coach reads what was done. */
export interface WeeklyReview {
  scheduleId: string;
  status: 'active' | 'paused';
  nextRun: string | null;
}

/** A goal of a programme that the person joined. */
export interface ProgramBadge {
  enrolmentId: string;
  title: string;
  status: 'active' | 'left';
  /** The version that the person follows. */
  version: number;
  /** A newer one that waits for their answer. */
  offered: number | null;
  /** What the last version did to their reminders. */
  cadenceEvents: ('added' | 'changed' | 'removed')[];
}

export interface PlanChange {
  kind: 'week' | 'item' | 'rhythm';
  trackId: string;
  week?: string;
  itemId?: string;
  before: Readonly<Record<string, unknown>>;
  after: Readonly<Record<string, unknown>>;
}

export interface PendingProposal {
  proposal: { id: string; sentence: string; changes: PlanChange[] };
  /** The plan was changed after it was made. */
  stale: boolean;
}

export interface TrackItem {
  id: string;
  label?: string;
  deckId?: string | null;
  deckName?: string | null;
  planned: { due?: string; how?: string; km?: number; sessions?: number };
  position: number;
}

export interface TrackEntry {
  id: string;
  occurredAt: string;
  kind: 'log' | 'review';
  itemId?: string;
  measures: {
    value?: number;
    value2?: number;
    outcome?: 'ok' | 'failed';
    rating?: number;
    distanceM?: number;
    durationS?: number;
  };
  effort?: number;
  note?: string;
}

interface Progress<Method extends TrackMethod> {
  method: Method;
  state: TrackState;
  /** From 0 to 1. */
  meter: number | null;
}

export interface HabitProgress extends Progress<'habit'> {
  today: { due: boolean; done: number; quota: number };
  week: { done: number; expected: number };
  regularity: { done: number; expected: number };
  streak: number;
  streakUnit: 'day' | 'week';
  days: { day: string; due: boolean; done: number }[];
}

export interface MeasureProgress extends Progress<'measure'> {
  last: { value: number; value2: number | null } | null;
  sinceLastDays: number | null;
  trendPerWeek: number | null;
  points: { at: string; value: number; value2: number | null }[];
}

export interface MilestonesProgress extends Progress<'milestones'> {
  total: number;
  reached: number;
  late: number;
  next: { itemId: string; due: string; inDays: number } | null;
  items: { itemId: string; due: string; reachedOn: string | null; lateDays: number }[];
}

export type PieceStatus = 'new' | 'learning' | 'mastered' | 'rusty' | 'failing';

export interface RepertoireProgress extends Progress<'repertoire'> {
  total: number;
  mastered: number;
  items: { itemId: string; status: PieceStatus; okInARow: number; lastOn: string | null }[];
  /** In the order in which to practise them. */
  next: string[];
}

export interface MemorizeProgress extends Progress<'memorize'> {
  cards: number;
  learned: number;
  due: number;
}

export interface TrainWeek {
  week: string;
  km: number;
  plannedKm: number | null;
  sessions: number;
  plannedSessions: number | null;
  minutes: number;
  paceSPerKm: number | null;
  load: number;
}

export interface TrainProgress extends Progress<'train'> {
  weeks: TrainWeek[];
}

export type TrackProgress =
  | HabitProgress
  | MeasureProgress
  | MilestonesProgress
  | RepertoireProgress
  | MemorizeProgress
  | TrainProgress;

export interface GoalTrack {
  id: string;
  goalId: string;
  name: string;
  method: TrackMethod;
  /** By the method: `habitSettings` and its neighbours in the contract read it. */
  settings: Readonly<Record<string, unknown>>;
  target?: Readonly<Record<string, unknown>>;
  items: TrackItem[];
  progress: TrackProgress | null;
  /** What its person chose when they joined its programme; without that it reminds by its rhythm. */
  reminds?: boolean;
  nextRun?: string;
}

export interface PersonalGoal {
  id: string;
  title: string;
  detail?: string;
  category: GoalArea;
  status: 'active' | 'done';
  createdAt: string;
  doneAt: string | null;
  deadline: string | null;
  target?: GoalTarget;
  cadences?: { nextRun?: string }[];
  tracks?: GoalTrack[];
  weeklyReview?: WeeklyReview | null;
  program?: ProgramBadge;
  pendingProposal?: PendingProposal | null;
}

/** What a day asks of a habit; undefined on one that does not ask for it. */
export function habitToday({
  due,
  done,
  quota,
}: HabitProgress['today']): 'done' | 'today' | undefined {
  if (done >= quota) return 'done';
  return due ? 'today' : undefined;
}

const latestFirst = (one: string, other: string) => (one < other ? 1 : one > other ? -1 : 0);

export function splitGoals(goals: readonly PersonalGoal[]): {
  active: PersonalGoal[];
  done: PersonalGoal[];
} {
  return {
    active: goals
      .filter(({ status }) => status === 'active')
      .toSorted((one, other) => latestFirst(one.createdAt, other.createdAt)),
    done: goals
      .filter(({ status }) => status === 'done')
      .toSorted((one, other) => latestFirst(one.doneAt ?? '', other.doneAt ?? '')),
  };
}

export const withWeeklyReview = (goal: PersonalGoal): PersonalGoal => ({
  ...goal,
  weeklyReview: goal.weeklyReview ?? null,
});

/** Puts a goal as the service answered it into a list; what the answer left out stays as it was. */
export function mergeGoal(goals: readonly PersonalGoal[], goal: PersonalGoal): PersonalGoal[] {
  const old = goals.find(({ id }) => id === goal.id);
  if (!old) return [goal, ...goals];
  const { cadences, tracks, program } = old;
  const merged: PersonalGoal = {
    ...goal,
    ...(!goal.cadences && cadences && { cadences }),
    ...(!goal.tracks && tracks && { tracks }),
    ...(goal.weeklyReview === undefined &&
      old.weeklyReview !== undefined && { weeklyReview: old.weeklyReview }),
    ...(!goal.program && program && { program }),
  };
  return goals.map((one) => (one === old ? merged : one));
}
