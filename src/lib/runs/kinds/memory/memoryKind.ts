import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, listAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { FeedRows } from '../../feedContext.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** What a run took from the person's memory, or put there when it ended. */
export interface MemoryRow extends RowBase {
  kind: 'memory';
  state: 'off' | 'used' | 'kept';
  /** Who turned memory off; null for another reason. */
  off: 'person' | 'thread' | null;
  used: readonly UsedMemory[];
}

export interface UsedMemory {
  key: string;
  /** Null for a memory that is not known, or not there any more. */
  id: string | null;
  name: string | null;
}

/** What a page knows of memories, by key. What it learns of one later shows too. */
export interface KnownMemories {
  get(key: string): UsedMemory | undefined;
}

/** One row a run, and one for what it has kept; as long as it names nothing, nobody sees it. */
export const memoryKind: Kind<MemoryRow> = {
  look: 'line',
  key: ({ id }) => `memory:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'between',
  events: {
    'memory.startup_recall'(feed, event) {
      const payload = payloadOf(event);
      const row = rowOfRun(feed, event);
      const outcome = textAt(payload, 'outcome');
      const timestamp = (outcome !== undefined && eventTimeOf(event)) || row.timestamp;
      if (outcome !== 'disabled') return feed.upsert({ ...row, timestamp });
      const whose = payload['off'];
      const off = whose === 'person' || whose === 'thread' ? whose : null;
      feed.upsert({ ...row, timestamp, state: 'off', off, used: [] });
    },
    'memory.recalled'(feed, event, { memories }) {
      const row = rowOfRun(feed, event);
      const known = new Set(row.used.map(({ key }) => key));
      const keys = new Set(
        listAt(payloadOf(event), 'ids').filter((key) => typeof key === 'string'),
      );
      const fresh = row.state === 'off' ? [] : [...keys].filter((key) => !known.has(key));
      const used = fresh.map((key) => memories.get(key) ?? { key, id: null, name: null });
      feed.upsert({ ...row, used: [...row.used, ...used] });
    },
    'memory.auto_extracted'(feed, event, { memories }) {
      const { runId = null } = event;
      const keys = listAt(payloadOf(event), 'ids').filter((key) => typeof key === 'string');
      const used = keys.map((key) => memories.get(key) ?? { key, id: null, name: null });
      const timestamp = eventTimeOf(event) ?? Date.now();
      const id = `memory_kept_${runId ?? 'run'}`;
      feed.upsert({ kind: 'memory', id, runId, timestamp, state: 'kept', off: null, used });
    },
  },
};

function rowOfRun(feed: FeedRows, event: RunEvent): MemoryRow {
  const { runId = null } = event;
  const id = `memory_${runId ?? 'run'}`;
  const row = feed.get(`memory:${id}`);
  if (row?.kind === 'memory') return row;
  const timestamp = eventTimeOf(event) ?? Date.now();
  return { kind: 'memory', id, runId, timestamp, state: 'used', off: null, used: [] };
}
