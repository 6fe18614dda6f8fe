import { burstKindOf, feedKeyOf, isNeutralRow, isRunningRow } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import type { StepKind } from '../kinds/kind.ts';

/** Fewer steps are quicker to read than to unfold. */
const BURST_MINIMUM = 3;

/** Steps after each other that are drawn as one block. */
export interface Burst {
  /** That of its first member, so that it stays while the burst grows. */
  key: string;
  members: readonly string[];
  counts: Readonly<Record<StepKind, number>>;
  /** The kinds in the order in which they first appear. */
  order: readonly StepKind[];
  running: Readonly<Record<StepKind, number>>;
  startedAt: number;
  endedAt: number;
  live: boolean;
}

export interface Bursts {
  bursts: ReadonlyMap<string, Burst>;
  /** By the key of a member, the key of its burst. */
  memberOf: ReadonlyMap<string, string>;
}

interface BurstTests {
  /** Other rows are passed over. */
  eligible(row: FeedRow): boolean;
  /** A step that has to be seen by itself. */
  breaks(row: FeedRow): boolean;
  /** A burst that the rows end with is still going on. */
  openAtEnd: boolean;
}

export function bursts(rows: Iterable<FeedRow>, tests: BurstTests): Bursts {
  const found = new Map<string, Burst>();
  const memberOf = new Map<string, string>();
  let open: { row: FeedRow; kind: StepKind }[] = [];
  const close = (live: boolean) => {
    const burst = open.length >= BURST_MINIMUM ? burstOf(open, live) : undefined;
    if (burst) found.set(burst.key, burst);
    for (const member of burst?.members ?? []) memberOf.set(member, burst?.key ?? '');
    open = [];
  };
  for (const row of rows) {
    if (!tests.eligible(row) || isNeutralRow(row)) continue;
    const kind = tests.breaks(row) ? undefined : burstKindOf(row);
    if (kind) open.push({ row, kind });
    else close(false);
  }
  close(tests.openAtEnd);
  return { bursts: found, memberOf };
}

function burstOf(steps: readonly { row: FeedRow; kind: StepKind }[], live: boolean) {
  const counts = { read: 0, search: 0, command: 0, step: 0 };
  const running = { ...counts };
  for (const { row, kind } of steps) {
    counts[kind] += 1;
    if (isRunningRow(row)) running[kind] += 1;
  }
  const members = steps.map(({ row }) => feedKeyOf(row));
  const [first] = steps;
  const last = steps.at(-1);
  if (!first || !last) return undefined;
  return {
    key: members[0] ?? '',
    members,
    counts,
    order: [...new Set(steps.map(({ kind }) => kind))],
    running,
    startedAt: (first.row.kind === 'flow' && first.row.startedAt) || first.row.timestamp,
    endedAt: (last.row.kind === 'flow' && last.row.completedAt) || last.row.timestamp,
    live: live || Object.values(running).some((count) => count > 0),
  };
}

/** Takes in what lies between the steps of a burst, such as thoughts, so that it draws as one block. */
export function stretchBursts(
  { bursts: found, memberOf }: Bursts,
  rows: readonly FeedRow[],
  mayJoin: (row: FeedRow) => boolean,
): Bursts {
  const stretched = new Map(found);
  const members = new Map(memberOf);
  let open: Burst | undefined;
  let joined: string[] = [];
  for (const row of rows) {
    const key = feedKeyOf(row);
    if (!open) {
      open = found.get(key);
      joined = [];
    }
    if (!open) continue;
    if (memberOf.has(key) || mayJoin(row)) {
      joined.push(key);
      members.set(key, open.key);
    }
    if (key !== open.members.at(-1)) continue;
    stretched.set(open.key, { ...open, members: joined });
    open = undefined;
  }
  return { bursts: stretched, memberOf: members };
}
