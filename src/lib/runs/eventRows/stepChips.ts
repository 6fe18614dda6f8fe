/*
 * Finds the links that steps announce and makes feed rows of them. `stepChipOf` reads one event,
 * `stepChips` keeps the last announcement of each step, and `chipRowOf` turns an announcement into
 * a row whose id comes from its step.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, payloadOf, textAt } from '../events/payload.ts';
import { chipKeyOf, chipOf } from '../rules/chipReader.ts';
import type { StepChip } from '../rules/eventRecords.ts';
import type { ChipRow } from '../rules/feedRow.ts';

export interface AnnouncedChip {
  stepId: string;
  chip: StepChip;
  at: number;
  runId?: string;
}

/** The links that steps announce, the newest of each step, without those that are shown already. */
export function stepChips(events: Iterable<RunEvent>, shown: ReadonlySet<string>): AnnouncedChip[] {
  const chips = new Map<string, AnnouncedChip>();
  for (const event of events) {
    const announced = stepChipOf(event);
    // A later chip replaces the earlier one but keeps its place in the map, so steps stay in the
    // order of their first announcement.
    if (announced) chips.set(announced.stepId, announced);
  }
  // Filtering comes last: when the newest chip of a step is shown already, an older one does not
  // come back for it.
  return [...chips.values()].filter(({ chip }) => !shown.has(chipKeyOf(chip)));
}

export function stepChipOf(event: RunEvent): AnnouncedChip | undefined {
  if (event.eventType !== 'step.update') return undefined;
  const payload = payloadOf(event);
  const chip = payload['chip'] === undefined ? undefined : chipOf(payload);
  const stepId = textAt(payload, 'stepId');
  const at = eventTimeOf(event);
  if (!chip || stepId === undefined || at === undefined) return undefined;
  return { stepId, chip, at, ...(event.runId !== undefined && { runId: event.runId }) };
}

export function chipRowOf({ stepId, chip, at, runId }: AnnouncedChip): ChipRow {
  return { kind: 'chip', id: `chip_${stepId}`, timestamp: at, runId: runId ?? null, chip };
}
