import { parseToolStalled, stalledBudgetText } from '../events/toolStalled.ts';
import type { FailureWording } from '../rules/failureWording.ts';

/** Says which tool takes longer than it was allowed. */
export function toolStalledText(payload: unknown, { t, toolLabel }: FailureWording): string {
  const stalled = parseToolStalled(payload);
  if (!stalled) return t('chat.toolStalled.generic');
  return `${toolLabel(stalled.tool)} · ${stalledBudgetText(stalled.budgetMs, t)}`;
}
