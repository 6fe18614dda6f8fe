import * as v from 'valibot';

/** Why a run may not hold the page of a person. */
export const PAGE_HOLD_REFUSALS = [
  'run-over',
  'not-the-runs-person',
  'page-held-by-another',
] as const;

/** Whether a run may hold a page, so that it can show something there. */
export const pageHoldAnswerSchema = v.variant('allowed', [
  v.object({ allowed: v.literal(true) }),
  v.object({ allowed: v.literal(false), reason: v.picklist(PAGE_HOLD_REFUSALS) }),
]);

export type PageHoldAnswer = v.InferOutput<typeof pageHoldAnswerSchema>;

/** What stands in place of a gesture's result when nobody played it. */
export const NOT_PLAYED = { gesture: 'not-played' } as const;

export function isNotPlayed(value: unknown): boolean {
  return (
    typeof value === 'object' &&
    value !== null &&
    'gesture' in value &&
    value.gesture === NOT_PLAYED.gesture
  );
}
