import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { stopCausesByRun, type StopAttribution } from '../sentences/runEndings.ts';
import { hasEnded, isChainEvent, tellOnce } from './chainEvents.ts';
import type { LiveRows } from './liveRows.ts';
import { runChainPhaseOf, type RunChainPhase } from './phases.ts';
import { chainStepFields, type ChainStepFields } from './stepFields.ts';

export interface ChainRow {
  key: string;
  event: RunEvent;
  fields: ChainStepFields;
  /** How deep it stands among the steps that called each other. */
  indent: number;
  /** The step goes on. */
  live: boolean;
}

/** What a run did in one go, before it turned to something else. */
export interface ChainStretch {
  key: string;
  phase: RunChainPhase;
  rows: readonly ChainRow[];
}

export interface RunChainView {
  stretches: readonly ChainStretch[];
  stoppedBy: StopAttribution | undefined;
}

/** The chain of a run. While only a part of its history is read (`partial`), nothing live follows it. */
export function runChainView(
  runId: string,
  history: readonly RunEvent[],
  live: LiveRows,
  partial: boolean,
): RunChainView {
  const stored = history.filter(isChainEvent);
  const known = new Set(stored.map(({ eventId }) => eventId));
  const heard = partial || live.runId !== runId ? [] : live.rows;
  const events = [...stored, ...heard.filter(({ eventId }) => !known.has(eventId))].map(
    (event) => ({ ...event, runId }),
  );
  const goesOn = !partial && !hasEnded(events);
  return {
    stretches: stretchesOf(chainRows(tellOnce(events), goesOn)),
    stoppedBy: stopCausesByRun(events).get(runId),
  };
}

function chainRows(events: readonly RunEvent[], goesOn: boolean): ChainRow[] {
  /** By their ids, as they stand before the row that is made. */
  const steps = new Map<string, ChainStepFields>();
  return events.map((event, at) => {
    const fields = chainStepFields(event);
    const indent = indentOf(fields, steps);
    if (fields.stepId !== undefined) steps.set(fields.stepId, fields);
    const isStep = event.eventType === 'step.update';
    return {
      key: event.eventId ?? event.id ?? `at ${at}`,
      event,
      fields,
      indent,
      live: goesOn && isStep && stepStateOf(fields.status) === 'running',
    };
  });
}

const DEEPEST = 3;
const MOST_ANCESTORS = 6;

function indentOf(
  { parentStepId }: ChainStepFields,
  steps: ReadonlyMap<string, ChainStepFields>,
): number {
  let parent = parentStepId;
  let depth = 0;
  while (parent !== undefined && depth < MOST_ANCESTORS) {
    depth += 1;
    parent = steps.get(parent)?.parentStepId;
  }
  return Math.min(depth, DEEPEST);
}

function stretchesOf(rows: readonly ChainRow[]): ChainStretch[] {
  const stretches: { key: string; phase: RunChainPhase; rows: ChainRow[] }[] = [];
  for (const row of rows) {
    const phase = runChainPhaseOf(row.event);
    const last = stretches.at(-1);
    if (last?.phase === phase) last.rows.push(row);
    else stretches.push({ key: row.key, phase, rows: [row] });
  }
  return stretches;
}
