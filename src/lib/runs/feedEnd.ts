import type { DrawEntry } from '#lib/runs/drawPlan.ts';
import { hasActs } from '#lib/runs/kinds/assistant/assistantKind.ts';

/**
 * What a feed ends with, as far as the status below it has to know: an answer with its line of
 * acts, or a line that says already that the agent thinks.
 */
export function feedEnd(entries: readonly DrawEntry[]): 'answer' | 'thinking' | undefined {
  const last = entries.findLast(({ draw }) => draw !== 'none');
  if (last?.draw === 'row') return hasActs(last.msg) ? 'answer' : undefined;
  const line = last?.draw === 'burst' ? last.members.at(-1) : last;
  const thinks = line && 'thinking' in line && line.thinking.some(({ live }) => live);
  return thinks ? 'thinking' : undefined;
}
