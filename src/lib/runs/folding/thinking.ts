import { feedKeyOf, stepKey } from '../rules/feedKey.ts';
import type { FeedRow } from '../rules/feedRow.ts';
import { isNeutralRow } from '../rules/neutralRow.ts';
import { shownTextOf } from '../rows/safeStreamCut.ts';

/** A part of what an agent thought. */
export interface ThinkingItem {
  key: string;
  text: string;
  live: boolean;
  startedAt: number;
  /** Null while it goes on, and where nobody measured it. */
  durationMs: number | null;
}

/** A row never changes, and its text may be too long to be looked through for every frame. */
const known = new WeakMap<FeedRow, ThinkingItem | undefined>();

export function thinkingItemOf(row: FeedRow): ThinkingItem | undefined {
  if (row.kind !== 'reasoning' && row.kind !== 'flow') return undefined;
  if (!known.has(row)) known.set(row, readItem(row));
  return known.get(row);
}

function readItem(row: FeedRow): ThinkingItem | undefined {
  const key = feedKeyOf(row);
  if (row.kind === 'reasoning') {
    const { streaming, timestamp, durationMs = null } = row;
    const measured = streaming ? null : durationMs;
    return {
      key,
      text: shownTextOf(row),
      live: streaming,
      startedAt: timestamp,
      durationMs: measured,
    };
  }
  if (row.kind !== 'flow' || row.titleKind !== 'thinking' || row.skillId) return undefined;
  const { live = false, startedAt = row.timestamp, completedAt } = row;
  const measured = live || completedAt === undefined ? null : Math.max(0, completedAt - startedAt);
  return { key, text: '', live, startedAt, durationMs: measured };
}

export interface ThinkingRuns {
  /** The parts of each run, by the key of its first row: that stays while the run grows. */
  runs: ReadonlyMap<string, readonly ThinkingItem[]>;
  folded: ReadonlySet<string>;
}

/** Thoughts after each other are one run. */
export function thinkingRuns(rows: Iterable<FeedRow>): ThinkingRuns {
  const runs = new Map<string, ThinkingItem[]>();
  const folded = new Set<string>();
  let parts: ThinkingItem[] = [];
  /** Steps whose line says less than the thought beside it. */
  let told = new Set<string>();

  const close = () => {
    const [first, ...others] = parts;
    const telling = parts.filter(({ key }) => !told.has(key));
    if (first) runs.set(first.key, telling.length > 0 ? telling : parts);
    for (const { key } of others) folded.add(key);
    parts = [];
    told = new Set();
  };

  for (const row of rows) {
    const item = thinkingItemOf(row);
    if (item) {
      parts.push(item);
      if (row.kind === 'reasoning' && row.stepId !== null) told.add(stepKey(row.stepId));
    } else if (!isNeutralRow(row)) close();
  }
  close();
  return { runs, folded };
}
