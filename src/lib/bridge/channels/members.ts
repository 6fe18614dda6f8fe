import * as v from 'valibot';

/**
 * The members of the records that channels answer. A schema made of these gives three things at
 * once: what the service sends, what pages get, and the reader in between, which fills every
 * member so that pages never test for missing ones.
 */

/** Stands in for a creation time that the service does not know. */
const UNKNOWN_INSTANT = 0;

export const text = v.fallback(v.string(), '');
export const textOrNull = v.fallback(v.nullable(v.string()), null);
export const filledTextOrNull = v.fallback(v.nullable(v.pipe(v.string(), v.nonEmpty())), null);
export const count = v.fallback(v.number(), 0);
export const numberOrNull = v.fallback(v.nullable(v.number()), null);
export const trueOnly = v.fallback(v.boolean(), false);
export const texts = v.fallback(v.array(v.string()), () => []);

/** An ISO date-time of the service; pages get epoch milliseconds. */
const dateTime = v.pipe(
  v.custom<string>((at) => typeof at === 'string' || typeof at === 'number'),
  v.transform((at) => new Date(at).getTime()),
  v.number(),
);
export const instantOrNull = v.fallback(v.nullable(dateTime), null);
export const instant = v.fallback(dateTime, UNKNOWN_INSTANT);
