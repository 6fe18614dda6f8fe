/*
 * Turns a `channel.effect_delivered` event into an info row by handing the fields of its payload
 * to `effectRow`; another event gives undefined. A missing node id or content becomes an empty
 * string, and only a literal `true` counts as already streamed.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, payloadOf, textAt } from '../events/payload.ts';
import { effectRow } from '../rules/effectRow.ts';
import type { InfoRow } from '../rules/feedRow.ts';

/** The words that an event delivers to the person. */
export function infoRowOfEvent(event: RunEvent): InfoRow | undefined {
  if (event.eventType !== 'channel.effect_delivered') return undefined;
  const payload = payloadOf(event);
  const id = textAt(payload, 'id');
  return effectRow({
    ...(id !== undefined && { id }),
    ...(event.runId !== undefined && { runId: event.runId }),
    nodeId: textAt(payload, 'nodeId') ?? '',
    content: textAt(payload, 'content') ?? '',
    timestamp: eventTimeOf(event) ?? Date.now(),
    alreadyStreamed: payload['alreadyStreamed'] === true,
  });
}
