import * as v from 'valibot';
import { eventTimeOf } from '#lib/bridge/runEvents/payload.ts';
import { filesPushedSchema, type PushedFile } from '#lib/bridge/wire/workspaceFiles.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** The files that a run gave to its conversation. Its answer shows those that it names. */
export interface PushedRow extends RowBase {
  kind: 'pushed';
  files: readonly PushedFile[];
  /** So many files were not kept: programs filled them for themselves, or they were too large. */
  unkept: number;
}

export const pushedKind: Kind<PushedRow> = {
  look: 'line',
  key: ({ id }) => `pushed:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'hidden',
  events: {
    'sandbox.files_pushed'(feed, event) {
      const { success, output } = v.safeParse(filesPushedSchema, event.payload);
      if (!success) return;
      const { files, skipped } = output;
      feed.upsert({
        kind: 'pushed',
        id: event.eventId ?? event.id ?? `${event.runId}@${event.createdAt}`,
        timestamp: eventTimeOf(event) ?? Date.now(),
        runId: event.runId ?? null,
        files,
        unkept: skipped.ignored + skipped.tooLarge,
      });
    },
  },
};

/** By run, the files that it gave; of a path that it wrote more than once, the newest. */
export function pushedFiles(rows: readonly FeedRow[]): ReadonlyMap<string, readonly PushedFile[]> {
  const byRun = new Map<string, Map<string, PushedFile>>();
  for (const row of rows) {
    if (row.kind !== 'pushed' || !row.runId) continue;
    const files = byRun.get(row.runId) ?? new Map<string, PushedFile>();
    byRun.set(row.runId, files);
    for (const file of row.files) files.set(file.relPath, file);
  }
  return new Map([...byRun].map(([runId, files]) => [runId, [...files.values()]]));
}
