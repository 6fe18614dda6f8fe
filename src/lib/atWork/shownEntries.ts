import type { AgentLog, AgentLogEntry } from './agentLog.ts';

/** So many entries the monitor shows at most. */
export const MONITOR_ROW_CAP = 500;

/** What the monitor shows: of all agents by time, of one as it came; the newest first. */
export function shownEntries(log: AgentLog, query: Pick<URLSearchParams, 'get'>): AgentLogEntry[] {
  const agent = query.get('agent');
  const level = query.get('level') ?? 'all';
  const entries = agent
    ? (log.get(agent) ?? []).toReversed()
    : [...log.values()]
        .flatMap((told) => told.toReversed())
        .toSorted((one, other) => other.timestamp - one.timestamp);
  const ofLevel = level === 'all' ? entries : entries.filter((entry) => entry.level === level);
  return ofLevel.slice(0, MONITOR_ROW_CAP);
}

interface EntryRow {
  /** The key of the row. */
  row: number;
  entry: AgentLogEntry;
}

/**
 * Gives each entry a row for as long as it is shown. A new one takes over the row of one that has left:
 * to draw rows anew takes many times as long, and an agent can tell a thousand things a second.
 */
export function entryRows(): (entries: readonly AgentLogEntry[]) => EntryRow[] {
  let rows = new Map<AgentLogEntry, EntryRow>();
  let made = 0;
  return (entries) => {
    const shown = new Set(entries);
    const free = [...rows].flatMap(([entry, { row }]) => (shown.has(entry) ? [] : row));
    const rowOf = (entry: AgentLogEntry) => rows.get(entry) ?? { row: free.pop() ?? made++, entry };
    rows = new Map(entries.map((entry) => [entry, rowOf(entry)]));
    return [...rows.values()];
  };
}
