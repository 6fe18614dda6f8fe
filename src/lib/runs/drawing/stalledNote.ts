import { t } from '#lib/core/translate.svelte.ts';
import { stalledBudgetText } from '#lib/bridge/runEvents/toolStalled.ts';
import { runStateOf } from '../runStates.svelte.ts';

/** Said of a call that takes longer than it was allowed. */
export function stalledNote({
  id,
  runId,
}: {
  id: string;
  runId?: string | null;
}): string | undefined {
  const stalled = runId ? runStateOf(runId)?.steps.get(id)?.stalled : undefined;
  return stalled && stalledBudgetText(stalled.budgetMs, t);
}
