import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { Burst } from '../folding/bursts.ts';
import type { FeedRow } from '../feedRow.ts';
import { isOpRow } from '../kinds/call.ts';
import { durationText } from '../sentences/durationText.ts';

export interface BurstSummary {
  count: string;
  failed: string | undefined;
  kinds: string | undefined;
  time: string | undefined;
}

/** What a folded burst says of its steps; of a `cut` one, the beginning was not read yet. */
export function burstSummary(
  burst: Burst,
  rows: readonly FeedRow[],
  t: Translate,
  cut = false,
): BurstSummary {
  const { counts, order, live, startedAt, endedAt } = burst;
  const n = Object.values(counts).reduce((sum, count) => sum + count, 0);
  const failed = rows.filter(isFailed).length;
  const kinds = [...order.filter((kind) => kind !== 'step'), ...order.filter((k) => k === 'step')];
  const tellsKinds = kinds.some((kind) => kind !== 'step');
  const end = Math.max(endedAt, ...rows.map(endOf));
  return {
    count: t(cut ? 'chat.run.stepsAtLeast' : 'chat.run.steps', { n }),
    failed: failed > 0 ? t('chat.run.failed', { n: failed }) : undefined,
    kinds: tellsKinds
      ? kinds.map((kind) => t(`chat.run.kind.${kind}`, { n: counts[kind] })).join(', ')
      : undefined,
    time: live || cut ? undefined : durationText(Math.max(0, end - startedAt)),
  };
}

function isFailed(row: FeedRow): boolean {
  return row.kind === 'flow' ? row.category === 'error' : isOpRow(row) && row.status === 'error';
}

function endOf(row: FeedRow): number {
  return ((row.kind === 'flow' || isOpRow(row)) && row.completedAt) || row.timestamp;
}
