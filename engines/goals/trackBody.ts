import * as v from 'valibot';
import {
  habitSettings,
  habitTarget,
  LONGEST_NAME,
  measureReading,
  measureSettings,
  memorizeTarget,
  MOST_PIECES,
  MOST_SESSION_TYPES,
  MOST_STEPS,
  plannedPiece,
  plannedSession,
  plannedStep,
  plannedWeek,
  PLAN_WEEKS,
  readingFitsUnit,
  repertoireSettings,
  type TrackMethod,
} from './contract.ts';

// A track of a personal goal as somebody makes it, by hand or through an agent.

export const shortName = v.pipe(
  v.string(),
  v.trim(),
  v.minLength(1, 'A name is missing.'),
  v.maxLength(LONGEST_NAME, `A name has at most ${LONGEST_NAME} characters.`),
);

const weekName = v.pipe(
  v.string(),
  v.regex(/^\d{4}-W\d{2}$/, 'A week is written like "2027-W03".'),
);
/** Weeks of the calendar; those of a programme are counted. */
const datedTraining = v.strictObject({
  weeks: v.optional(
    v.pipe(
      v.array(v.strictObject({ ...plannedWeek.entries, week: weekName })),
      v.maxLength(PLAN_WEEKS),
      v.check(
        (weeks) => new Set(weeks.map(({ week }) => week)).size === weeks.length,
        'a week twice',
      ),
    ),
    () => [],
  ),
});

/** What is planned for an item of a track; the other methods have none that people write. */
export const ITEM_PLANS = {
  milestones: plannedStep,
  repertoire: plannedPiece,
  train: plannedSession,
} as const satisfies Partial<Record<TrackMethod, v.GenericSchema>>;

const itemsOf = <Planned extends v.GenericSchema>(planned: Planned, most: number) =>
  v.pipe(v.array(v.object({ label: shortName, planned })), v.maxLength(most));

export const trackBody = v.variant('method', [
  v.strictObject({
    method: v.literal('habit'),
    name: shortName,
    settings: habitSettings,
    target: v.optional(habitTarget),
  }),
  v.pipe(
    v.strictObject({
      method: v.literal('measure'),
      name: shortName,
      settings: measureSettings,
      target: v.optional(measureReading),
    }),
    v.check(
      ({ settings: { unit }, target }) => !target || readingFitsUnit(unit, target),
      'the target has as many values as its unit',
    ),
  ),
  v.strictObject({
    method: v.literal('milestones'),
    name: shortName,
    items: v.pipe(itemsOf(plannedStep, MOST_STEPS), v.minLength(1)),
  }),
  v.strictObject({
    method: v.literal('repertoire'),
    name: shortName,
    settings: v.optional(repertoireSettings, {}),
    items: v.optional(itemsOf(v.optional(plannedPiece, {}), MOST_PIECES), []),
  }),
  v.strictObject({
    method: v.literal('train'),
    name: shortName,
    settings: v.optional(datedTraining, {}),
    items: v.optional(itemsOf(v.optional(plannedSession, {}), MOST_SESSION_TYPES), []),
  }),
  v.strictObject({
    method: v.literal('memorize'),
    name: shortName,
    deckIds: v.pipe(v.array(v.string()), v.minLength(1)),
    target: v.optional(memorizeTarget),
  }),
]);
export type TrackBody = v.InferInput<typeof trackBody>;
export type CheckedTrack = v.InferOutput<typeof trackBody>;
