import type { BurstMember, DrawEntry } from '#lib/runs/drawPlan.ts';
import { hasActs } from '#lib/runs/kinds/assistant/assistantKind.ts';
import { isAgentSpeaking, isRunningRow } from './askRow.ts';

/**
 * What a feed ends with, as far as the status below it has to know: an answer with its line of
 * acts, or something whose line says already that it goes on.
 */
export function feedEnd(entries: readonly DrawEntry[]): 'answer' | 'running' | undefined {
  // The list of what there is to do is brought up to date further up.
  const last = entries.findLast(({ draw, msg }) => draw !== 'none' || isListAtWork(msg));
  if (!last) return undefined;
  if (last.draw === 'row' && hasActs(last.msg)) return 'answer';
  return (last.draw === 'burst' ? last.members : [last]).some(goesOn) ? 'running' : undefined;
}

/** The agent has come to what it wants to say. */
export function endsWithWords(entries: readonly DrawEntry[]): boolean {
  const last = entries.findLast(({ draw }) => draw !== 'none');
  return last !== undefined && isAgentSpeaking(last.msg);
}

const isListAtWork = (row: DrawEntry['msg']) => row.kind === 'todoop' && isRunningRow(row);

function goesOn(line: BurstMember | DrawEntry): boolean {
  if ('thinking' in line) return line.thinking.some(({ live }) => live);
  return isRunningRow('row' in line ? line.row : line.msg);
}
