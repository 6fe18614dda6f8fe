/*
 * Gathers the parts of steps from `step.substeps` events and puts them on the flow rows of those
 * steps. `subStepsByStep` collects them into a map by step id, which `attachSubSteps` then reads
 * while it changes the rows themselves.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isRecord, payloadOf } from '../events/payload.ts';
import type { FeedRow, SubStep } from '../rules/feedRow.ts';

/** The parts of each step, as they were told last. */
export function subStepsByStep(events: Iterable<RunEvent>): Map<string, readonly SubStep[]> {
  const steps = new Map<string, readonly SubStep[]>();
  for (const event of events) {
    const told = subStepsOf(event);
    // Each event replaces the whole list of its step, so parts that it leaves out are gone.
    if (told) steps.set(told.stepId, told.items);
  }
  return steps;
}

export function subStepsOf(
  event: RunEvent,
): { stepId: string; items: readonly SubStep[] } | undefined {
  if (event.eventType !== 'step.substeps') return undefined;
  const { stepId, items } = payloadOf(event);
  if (typeof stepId !== 'string' || !Array.isArray(items)) return undefined;
  return { stepId, items: items.filter(isSubStep) };
}

/** Puts the parts of the steps on the rows of the steps, in place. */
export function attachSubSteps(
  rows: Iterable<FeedRow>,
  subSteps: ReadonlyMap<string, readonly SubStep[]>,
): void {
  for (const row of rows) {
    if (row.kind !== 'flow' || !row.stepId) continue;
    const items = subSteps.get(row.stepId);
    // An empty list is set as well and clears the parts; a step that is not in the map keeps what
    // its row has.
    if (items) row.subSteps = items;
  }
}

function isSubStep(item: unknown): item is SubStep {
  return isRecord(item) && typeof item['id'] === 'string' && typeof item['status'] === 'string';
}
