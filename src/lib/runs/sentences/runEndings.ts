import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import * as v from 'valibot';
import { payloadOf, type Payload } from '#lib/bridge/runEvents/payload.ts';
import { isStopCause, stopNoteSchema, type StopCause } from '#lib/bridge/runEvents/runEnding.ts';

/** Who or what stopped a run; "parent" is the agent that started it. */
export type StopAttribution = Exclude<StopCause, 'person_stopped'> | 'parent' | 'unknown';

type StopEvent = Pick<RunEvent, 'eventType' | 'runId' | 'payload'>;

/** By run, who or what stopped it. */
export function stopCausesByRun(events: Iterable<StopEvent>): Map<string, StopAttribution> {
  const causes = new Map<string, StopAttribution>();
  for (const event of events) {
    const { eventType, runId } = event;
    const stopper = stopperOf(event);
    // That it was asked for says less than that it was done.
    const isKnown = eventType === 'stop.requested' && causes.has(runId ?? '');
    if (runId && stopper && !isKnown) causes.set(runId, stopper);
  }
  return causes;
}

/** Who or what stopped the run of an event, as far as that one event says. */
export function stopperOf(
  event: Pick<StopEvent, 'eventType' | 'payload'>,
): StopAttribution | undefined {
  const payload = payloadOf(event);
  const cause = stopCauseOf(payload);
  switch (event.eventType) {
    case 'run.canceled':
      return cause ?? (stopNoteOf(payload) ? 'parent' : 'person');
    case 'notification.info':
      return payload['kind'] === 'run_stopped' ? (cause ?? noticedStopper(payload)) : undefined;
    case 'stop.requested':
      return cause ?? (stopNoteOf(payload) ? 'unknown' : 'person');
    default:
      return undefined;
  }
}

/** Who stopped a run, by the notice of it; it names nobody but another agent. */
export function noticedStopper(payload: Payload): 'parent' | 'person' {
  return payload['stoppedBy'] === 'parent' ? 'parent' : 'person';
}

/** The cause that an event gives, under one name: "person" has a second one. */
export function stopCauseOf(payload: Payload): StopAttribution | undefined {
  const cause = payload['cause'];
  if (!isStopCause(cause)) return undefined;
  return cause === 'person_stopped' ? 'person' : cause;
}

export function stopNoteOf(payload: Payload): string | undefined {
  const { success, output } = v.safeParse(stopNoteSchema, payload['note']);
  return success ? output || undefined : undefined;
}

/**
 * A run's end is told more than once: asked for, carried out, noted. These are the events that add
 * nothing to the one that tells it best.
 */
export function supersededEventIds(events: Iterable<RunEvent>): Set<string> {
  const best = new Map<string, { id: string; rank: number }>();
  const superseded = new Set<string>();
  for (const event of events) {
    const { runId } = event;
    const id = event.eventId ?? event.id;
    const rank = endingRank(event);
    if (!runId || !id || rank === undefined) continue;
    const known = best.get(runId);
    if (known && known.rank >= rank) superseded.add(id);
    else {
      if (known) superseded.add(known.id);
      best.set(runId, { id, rank });
    }
  }
  return superseded;
}

function endingRank(event: RunEvent): number | undefined {
  const payload = payloadOf(event);
  switch (event.eventType) {
    case 'run.completed':
    case 'run.failed':
      return 5;
    case 'run.canceled':
      return stopCauseOf(payload) || stopNoteOf(payload) ? 4 : 2;
    case 'notification.info':
      return payload['kind'] === 'run_stopped' ? 3 : undefined;
    case 'stop.completed':
      return 1;
    case 'stop.requested':
      return 0;
    default:
      return undefined;
  }
}
