import type { DrawEntry } from '#lib/runs/drawPlan.ts';

/** How many files the runs of a conversation did not keep, as far as it was read. */
export function unkeptFiles(entries: readonly DrawEntry[]): number {
  return entries.reduce((sum, { msg }) => sum + (msg.kind === 'pushed' ? msg.unkept : 0), 0);
}
