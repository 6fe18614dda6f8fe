import { stepKey } from '#lib/bridge/runEvents/steps.ts';
import { feedKeyOf, isNeutralRow } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import { kindOf } from '../kinds/all.ts';

/** A part of what an agent thought. */
export interface ThinkingItem {
  key: string;
  text: string;
  live: boolean;
  startedAt: number;
  /** Null while it goes on, and where nobody measured it. */
  durationMs: number | null;
  /** The step whose line says less than this. */
  stepId?: string | null;
}

/** A row never changes, and its text may be too long to be looked through for every frame. */
const known = new WeakMap<FeedRow, ThinkingItem | undefined>();

export function thinkingItemOf(row: FeedRow): ThinkingItem | undefined {
  const kind = kindOf(row);
  if (!kind.thought) return undefined;
  if (!known.has(row)) {
    const thought = kind.thought(row);
    known.set(row, thought && { key: feedKeyOf(row), ...thought });
  }
  return known.get(row);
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
      if (item.stepId) told.add(stepKey(item.stepId));
    } else if (!isNeutralRow(row)) close();
  }
  close();
  return { runs, folded };
}
