/*
 * Folds the memory events of runs into one row a run. `memoryRows` keeps the rows in a map by the
 * id that `memoryRowId` gives, and passes each event with the row so far to `applyMemoryEvent`,
 * which answers with that same row or a new object and leaves the old one unchanged. Rows that
 * name nothing are dropped only after the last event, since a later one may still fill them.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, listAt, payloadOf, textAt } from '../events/payload.ts';
import type { MemoryRow } from '../rules/feedRow.ts';

/** What a thread knows of its memories, by key. */
export type KnownMemories = ReadonlyMap<string, { id: string; name: string }>;

/** One row a run: what it took from memory, or that memory was off. */
export function memoryRows(events: Iterable<RunEvent>, memories: KnownMemories): MemoryRow[] {
  const rows = new Map<string, MemoryRow>();
  for (const event of events) {
    const id = memoryRowId(event);
    const row = applyMemoryEvent(rows.get(id), event, memories);
    if (row) rows.set(id, row);
  }
  return [...rows.values()]
    .filter(({ state, used }) => state === 'off' || used.length > 0)
    .toSorted((one, other) => one.timestamp - other.timestamp);
}

export function memoryRowId({ runId }: RunEvent): string {
  // Events without a run id share the one row `memory_run`.
  return `memory_${runId ?? 'run'}`;
}

/** The run's row with one event more; as long as it names nothing, nobody sees it. */
export function applyMemoryEvent(
  row: MemoryRow | undefined,
  event: RunEvent,
  memories: KnownMemories,
): MemoryRow | undefined {
  const { eventType, runId = null } = event;
  if (eventType !== 'memory.startup_recall' && eventType !== 'memory.recalled') return row;
  const at = eventTimeOf(event);
  const now: MemoryRow = row ?? {
    kind: 'memory',
    id: memoryRowId(event),
    runId,
    timestamp: at ?? Date.now(),
    state: 'used',
    off: null,
    used: [],
  };
  const payload = payloadOf(event);
  if (eventType === 'memory.recalled') {
    // Keys are listed once, in the order of their first recall: with `a` on the row and the ids
    // `[a, b, b]`, only `b` is added.
    const known = new Set(now.used.map(({ key }) => key));
    const fresh = new Set(listAt(payload, 'ids').filter((key) => typeof key === 'string'));
    const used = [...fresh]
      .filter((key) => !known.has(key))
      .map((key) => {
        const { id = null, name = null } = memories.get(key) ?? {};
        return { key, id, name };
      });
    return now.state === 'off' || used.length === 0
      ? now
      : { ...now, used: [...now.used, ...used] };
  }
  const outcome = textAt(payload, 'outcome');
  if (outcome === undefined) return now;
  const timestamp = at ?? now.timestamp;
  // Another outcome moves the time but leaves `state` alone, so a row that is off stays off.
  if (outcome !== 'disabled') return { ...now, timestamp };
  const off = payload['off'];
  const whose = off === 'person' || off === 'thread' ? off : null;
  return { ...now, timestamp, state: 'off', off: whose, used: [] };
}
