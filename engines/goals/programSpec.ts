import * as v from 'valibot';
import {
  GOAL_AREAS,
  goalTarget,
  habitSettings,
  habitTarget,
  LONGEST_GOAL_DETAIL,
  LONGEST_GOAL_TITLE,
  LONGEST_PLAN_DAYS,
  measureReading,
  measureSettings,
  memorizeTarget,
  MOST_PIECES,
  MOST_RESOURCES,
  MOST_SESSION_TYPES,
  MOST_STEPS,
  MOST_TRACKS,
  plannedPiece,
  plannedSession,
  plannedStep,
  plannedWeek,
  PLAN_WEEKS,
  readingFitsUnit,
  repertoireSettings,
} from './contract.ts';
import { shortName } from './trackBody.ts';

// A goal with its tracks as many can follow it: its days are counted from the day on which somebody begins.

const text = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));
const key = text(80);
const days = (least: number, most: number) =>
  v.pipe(v.number(), v.integer(), v.minValue(least), v.maxValue(most));

const head = {
  key,
  name: shortName,
  /** When it reminds; nothing here reads it. */
  cadence: v.optional(v.unknown()),
};
const itemsOf = <Planned extends v.GenericSchema>(planned: Planned, most: number) =>
  v.pipe(v.array(v.strictObject({ key, label: shortName, planned })), v.maxLength(most));

export const specTrack = v.variant('method', [
  v.strictObject({
    ...head,
    method: v.literal('habit'),
    settings: habitSettings,
    target: habitTarget,
  }),
  v.pipe(
    v.strictObject({
      ...head,
      method: v.literal('measure'),
      settings: measureSettings,
      target: v.optional(measureReading),
    }),
    v.check(({ settings: { unit }, target }) => !target || readingFitsUnit(unit, target)),
  ),
  v.strictObject({
    ...head,
    method: v.literal('milestones'),
    items: itemsOf(
      v.strictObject({ dueDay: days(0, LONGEST_PLAN_DAYS - 1), how: plannedStep.entries.how }),
      MOST_STEPS,
    ),
  }),
  v.strictObject({
    ...head,
    method: v.literal('repertoire'),
    settings: repertoireSettings,
    items: itemsOf(v.optional(plannedPiece), MOST_PIECES),
  }),
  v.strictObject({
    ...head,
    method: v.literal('train'),
    settings: v.strictObject({ weeks: v.pipe(v.array(plannedWeek), v.maxLength(PLAN_WEEKS)) }),
    items: itemsOf(v.optional(plannedSession), MOST_SESSION_TYPES),
  }),
  v.strictObject({
    ...head,
    method: v.literal('memorize'),
    items: v.array(v.strictObject({ key, deckKey: key })),
    target: v.optional(memorizeTarget),
  }),
]);
export type SpecTrack = v.InferOutput<typeof specTrack>;

const specDeck = v.strictObject({ key, deckId: v.string(), name: v.string() });
export type SpecDeck = v.InferOutput<typeof specDeck>;

export const programSpec = v.strictObject({
  goal: v.strictObject({
    title: text(LONGEST_GOAL_TITLE),
    detail: v.optional(text(LONGEST_GOAL_DETAIL)),
    category: v.picklist(GOAL_AREAS),
    deadlineDays: v.optional(days(1, LONGEST_PLAN_DAYS)),
    target: v.optional(goalTarget),
  }),
  tracks: v.pipe(v.array(specTrack), v.maxLength(MOST_TRACKS)),
  decks: v.array(specDeck),
  resources: v.pipe(
    v.array(v.strictObject({ key, artifactId: v.string(), title: v.string() })),
    v.maxLength(MOST_RESOURCES),
  ),
});
export type ProgramSpec = v.InferOutput<typeof programSpec>;
