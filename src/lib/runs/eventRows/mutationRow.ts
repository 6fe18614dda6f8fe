import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, given, numberAt, payloadOf, textAt } from '../events/payload.ts';
import type { FeedRow, MutationRow } from '../rules/feedRow.ts';

/** The row of a new version of an artefact, and the thread where it belongs. */
export function mutationRowOf(
  event: RunEvent,
): { threadId: string | undefined; row: MutationRow } | undefined {
  if (event.eventType !== 'artifact.updated' && event.eventType !== 'artifact.snapshot') {
    return undefined;
  }
  const payload = payloadOf(event);
  const artifactId = textAt(payload, 'artifactId');
  const toVersion = numberAt(payload, 'toVersion') ?? numberAt(payload, 'version');
  // What a person changes themselves is no news to them.
  if (artifactId === undefined || toVersion === undefined || event.agentId === 'ui') {
    return undefined;
  }
  const row: MutationRow = {
    kind: 'mutation',
    id: `mut:${artifactId}:${toVersion}`,
    timestamp: eventTimeOf(event) ?? Date.now(),
    runId: event.runId ?? null,
    artifactId,
    fromVersion: numberAt(payload, 'fromVersion') ?? toVersion - 1,
    toVersion,
    opType: textAt(payload, 'opType') ?? 'snapshot',
    summary: textAt(payload, 'summary') ?? `Snapshot v${toVersion}`,
    ...given({ diffSummary: payload['diffSummary'] }),
  };
  const threadId = textAt(payload, 'workshopThreadId') ?? textAt(payload, 'originThreadId');
  return { threadId, row };
}

/** The versions that a restored one brings back or takes away, as they stand from then on. */
export function restoredMutations(event: RunEvent, rows: Iterable<FeedRow>): MutationRow[] {
  const payload = payloadOf(event);
  const artifactId = textAt(payload, 'artifactId');
  const version = numberAt(payload, 'version');
  if (event.eventType !== 'artifact.restored' || version === undefined) return [];
  return [...rows].flatMap((row) => {
    if (row.kind !== 'mutation' || row.artifactId !== artifactId) return [];
    const undone = row.toVersion > version;
    return undone === (row.undone ?? false) ? [] : [{ ...row, undone }];
  });
}
