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
  readingFitsUnit,
  repertoireSettings,
  trainSettings,
} from './contract.ts';

// A track as somebody makes it, by hand or through an agent.

export const shortName = v.pipe(
  v.string(),
  v.trim(),
  v.minLength(1, 'A name is missing.'),
  v.maxLength(LONGEST_NAME, `A name has at most ${LONGEST_NAME} characters.`),
);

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
    settings: v.optional(trainSettings, {}),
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
