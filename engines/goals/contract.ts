import * as v from 'valibot';

// What people want to reach, and how they get there: the words and limits that pages, programmes and the service share.

export const GOAL_AREAS = [
  'health',
  'money',
  'work',
  'learning',
  'people',
  'home',
  'other',
] as const;
export type GoalArea = (typeof GOAL_AREAS)[number];

export const TRACK_METHODS = [
  'train',
  'habit',
  'measure',
  'milestones',
  'repertoire',
  'memorize',
] as const;
export type TrackMethod = (typeof TRACK_METHODS)[number];

/** Why the service refuses a write. */
export const GOAL_REFUSALS = ['plan_before_today', 'goal_cap', 'track_cap'] as const;
/** Why a proposal cannot be answered: the plan was changed since, or somebody has answered already. */
export const PROPOSAL_STALE = 'proposal_stale';
export const PROPOSAL_ANSWERED = 'proposal_answered';

export const TRACK_STATES = [
  'not_started',
  'behind',
  'on_track',
  'over',
  'unplanned',
  'under_way',
  'met',
] as const;
export type TrackState = (typeof TRACK_STATES)[number];

export const TARGET_UNITS = ['km', 'min', 'kg', 'count', 'percent'] as const;
export const MEASURE_UNITS = [
  'kg',
  'cm',
  'percent',
  'mmHg',
  'bpm',
  'eur',
  'chf',
  'usd',
  'count',
  'km',
  'min',
  'h',
] as const;
export type MeasureUnit = (typeof MEASURE_UNITS)[number];
/** Of these every reading has two values. */
export const PAIR_UNITS: readonly MeasureUnit[] = ['mmHg'];

export const DEFAULT_REGULARITY = 0.8;
export const DEFAULT_KEEP_DAYS = 30;
export const DEFAULT_MASTER_AFTER = 3;

export const LONGEST_HOW = 160;
export const LONGEST_FOCUS = 120;
export const PLAN_WEEKS = 60;
export const MOST_SESSION_TYPES = 20;
export const MOST_ACTIVE_GOALS = 20;
export const MOST_TRACKS = 12;
export const MOST_STEPS = 60;
export const MOST_PIECES = 100;
/** Documents that a programme hands to those who follow it. */
export const MOST_RESOURCES = 30;
/** From the first day of a plan to its last. */
export const LONGEST_PLAN_DAYS = 420;
export const LONGEST_GOAL_TITLE = 120;
export const LONGEST_GOAL_DETAIL = 2000;
/** Of a track, a step, a piece or a kind of session. */
export const LONGEST_NAME = 120;
/** Of a habit. */
export const MOST_TIMES_A_DAY = 100;
const MEASURE_BOUND = 1_000_000_000;

const whole = (least: number, most: number) =>
  v.pipe(v.number(), v.integer(), v.minValue(least), v.maxValue(most));
const between = (least: number, most: number) =>
  v.pipe(v.number(), v.minValue(least), v.maxValue(most));
const trimmed = (most: number, message: string) =>
  v.pipe(v.string(), v.trim(), v.minLength(1, message), v.maxLength(most, message));

const how = trimmed(LONGEST_HOW, `An item's instruction (how) has 1 to ${LONGEST_HOW} characters.`);
const focus = trimmed(LONGEST_FOCUS, `A week's focus has 1 to ${LONGEST_FOCUS} characters.`);
const reading = between(-MEASURE_BOUND, MEASURE_BOUND);

/** How often: every day, so many times a week, or on certain weekdays (1 is Monday). */
export const trackRhythm = v.variant('every', [
  v.strictObject({ every: v.literal('day') }),
  v.strictObject({ every: v.literal('week'), times: whole(1, 7) }),
  v.strictObject({
    every: v.literal('days'),
    days: v.pipe(
      v.array(whole(1, 7)),
      v.minLength(1),
      v.maxLength(7),
      v.check((days) => new Set(days).size === days.length, 'a weekday twice'),
    ),
  }),
]);
export type TrackRhythm = v.InferOutput<typeof trackRhythm>;

export const habitSettings = v.strictObject({
  rhythm: trackRhythm,
  quota: v.optional(whole(1, MOST_TIMES_A_DAY)),
});
export type HabitSettings = v.InferOutput<typeof habitSettings>;
export const habitTarget = v.strictObject({ regularity: between(0.5, 1) });

export const measureReading = v.strictObject({ value: reading, value2: v.optional(reading) });
export type MeasureReading = v.InferOutput<typeof measureReading>;
const measureMembers = v.strictObject({
  unit: v.picklist(MEASURE_UNITS),
  better: v.picklist(['up', 'down']),
  start: v.optional(reading),
  start2: v.optional(reading),
  rhythm: v.optional(trackRhythm),
});
export type MeasureSettings = v.InferOutput<typeof measureMembers>;

export const repertoireSettings = v.strictObject({
  keepDays: v.optional(whole(3, 365)),
  masterAfter: v.optional(whole(1, 10)),
  rhythm: v.optional(trackRhythm),
});
export type RepertoireSettings = v.InferOutput<typeof repertoireSettings>;
export const plannedPiece = v.strictObject({ how: v.optional(how) });

const calendarDay = v.pipe(v.string(), v.isoDate());
/** A step has a day on which it should be reached. */
export const plannedStep = v.strictObject({ due: calendarDay, how: v.optional(how) });

export const plannedSession = v.strictObject({
  km: v.optional(between(0, 300)),
  sessions: v.optional(whole(0, 14)),
  how: v.optional(how),
});

/** One week of a training plan: "2027-W03", in a programme its number. */
export const plannedWeek = v.strictObject({
  week: v.union([v.pipe(v.string(), v.regex(/\d{2}$/)), whole(0, PLAN_WEEKS - 1)]),
  km: between(0, 300),
  sessions: whole(0, 14),
  focus: v.optional(focus),
});
export type PlannedWeek = v.InferOutput<typeof plannedWeek>;
export const trainSettings = v.strictObject({
  weeks: v.optional(v.pipe(v.array(plannedWeek), v.maxLength(PLAN_WEEKS)), () => []),
});

export const memorizeTarget = v.strictObject({ retention: between(0.7, 0.97) });
export const goalTarget = v.strictObject({
  value: between(0.001, 999_999_999.999),
  unit: v.picklist(TARGET_UNITS),
});
export type GoalTarget = v.InferOutput<typeof goalTarget>;

export const isPairUnit = (unit: MeasureUnit): boolean => PAIR_UNITS.includes(unit);

/** A blood pressure is always two numbers, a weight never. */
export const readingFitsUnit = (unit: MeasureUnit, { value2 }: MeasureReading): boolean =>
  isPairUnit(unit) === (value2 !== undefined);

export const startFitsUnit = ({ unit, start, start2 }: MeasureSettings): boolean =>
  start === undefined
    ? start2 === undefined
    : readingFitsUnit(unit, { value: start, ...(start2 !== undefined && { value2: start2 }) });

export const measureSettings = v.pipe(
  measureMembers,
  v.check(startFitsUnit, 'the first reading has as many values as its unit'),
);

/** Halves go up: -1.2345 becomes -1.234. */
export const roundToThousandths = (value: number): number =>
  Math.round(Number((value * 1000).toPrecision(15))) / 1000;
