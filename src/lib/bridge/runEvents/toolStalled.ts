import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import * as v from 'valibot';
import type { Translate } from '#lib/core/texts/dictionary.ts';

export const TOOL_STALLED_EVENT = 'tool.stalled';

const text = v.pipe(v.string(), v.nonEmpty());
const toolStalledSchema = v.object({
  stepId: text,
  tool: text,
  /** How long the tool was allowed to take. */
  budgetMs: v.pipe(v.number(), v.integer(), v.gtValue(0)),
  elapsedMs: v.pipe(v.number(), v.integer(), v.minValue(0)),
});

export type ToolStalled = v.InferOutput<typeof toolStalledSchema>;

export function parseToolStalled(payload: unknown): ToolStalled | undefined {
  const { success, output } = v.safeParse(toolStalledSchema, payload);
  return success ? output : undefined;
}

/** By step, the time that its tool was allowed and has used up. */
export function stalledBudgets(events: Iterable<RunEvent>): Map<string, number> {
  const budgets = new Map<string, number>();
  for (const { eventType, payload } of events) {
    const stalled = eventType === TOOL_STALLED_EVENT ? parseToolStalled(payload) : undefined;
    if (stalled) budgets.set(stalled.stepId, stalled.budgetMs);
  }
  return budgets;
}

/** Says that a tool takes longer than it was allowed. */
export function stalledBudgetText(budgetMs: number, t: Translate): string {
  return t('chat.toolStalled.note', { budget: toolBudget(budgetMs) });
}

/** The time that a tool was allowed, never less than it was: "59 s", "2 min". */
export function toolBudget(budgetMs: number): string {
  const seconds = Math.max(1, Math.ceil(budgetMs / 1000));
  return seconds < 60 ? `${seconds}\u00A0s` : `${Math.ceil(seconds / 60)}\u00A0min`;
}
