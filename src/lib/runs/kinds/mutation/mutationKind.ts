import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, given, numberAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind, ReadEvent } from '../kind.ts';

/** A new version of an artefact. */
export interface MutationRow extends RowBase {
  kind: 'mutation';
  artifactId: string;
  artifactTitle?: string;
  fromVersion: number;
  toVersion: number;
  opType: string;
  summary: string;
  diffSummary?: unknown;
  /** An older version was restored since. */
  undone?: boolean;
}

const tellVersion: ReadEvent = (feed, event, { threadId, artifactTitles }) => {
  const mutation = mutationRowOf(event, artifactTitles);
  if (mutation && (mutation.threadId ?? threadId) === threadId) feed.upsert(mutation.row);
};

export const mutationKind: Kind<MutationRow> = {
  look: 'line',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: {
    'artifact.created'(_, event, { artifactTitles }) {
      const { artifactId, title } = payloadOf(event);
      if (typeof artifactId === 'string' && typeof title === 'string' && title) {
        artifactTitles.set(artifactId, title);
      }
    },
    'artifact.updated': tellVersion,
    'artifact.snapshot': tellVersion,
    'artifact.restored'(feed, event) {
      for (const row of restoredMutations(event, feed.all())) feed.upsert(row);
    },
  },
};

/** The row of a new version, and the thread where it belongs. */
function mutationRowOf(
  event: RunEvent,
  titles: ReadonlyMap<string, string>,
): { threadId: string | undefined; row: MutationRow } | undefined {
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
    ...given({
      artifactTitle: titles.get(artifactId) ?? textAt(payload, 'title'),
      diffSummary: payload['diffSummary'],
    }),
  };
  const threadId = textAt(payload, 'workshopThreadId') ?? textAt(payload, 'originThreadId');
  return { threadId, row };
}

/** The versions that a restored one brings back or takes away, as they stand from then on. */
function restoredMutations(event: RunEvent, rows: Iterable<FeedRow>): MutationRow[] {
  const payload = payloadOf(event);
  const artifactId = textAt(payload, 'artifactId');
  const version = numberAt(payload, 'version');
  if (version === undefined) return [];
  return [...rows].flatMap((row) => {
    if (row.kind !== 'mutation' || row.artifactId !== artifactId) return [];
    const undone = row.toVersion > version;
    return undone === (row.undone ?? false) ? [] : [{ ...row, undone }];
  });
}
