import { stepKey } from './feedKey.ts';
import { RETRIED } from './runCauses.ts';

/**
 * Where a failure is told: nowhere when the run got over it, on the row of the step that failed, or
 * in a row of its own.
 */
export type FailurePlacement = 'recovered' | 'own-row' | { card: string };

export function placeFailure(payload: Readonly<Record<string, unknown>>): FailurePlacement {
  const { recovered, outcome, stepId } = payload;
  if (recovered === true || outcome === RETRIED) return 'recovered';
  return typeof stepId === 'string' && stepId !== '' ? { card: stepKey(stepId) } : 'own-row';
}
