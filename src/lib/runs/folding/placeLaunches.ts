import type { FeedRow } from '../rules/feedRow.ts';
import { isLaunchTool, launchStepOf } from '../rules/launchTool.ts';

/** Puts what a step launched in the place of the step. */
export function placeLaunches(rows: readonly FeedRow[]): FeedRow[] {
  const launching = new Set(
    rows.flatMap((row) =>
      row.kind === 'flow' && row.stepId && isLaunchTool(row.toolName) ? row.stepId : [],
    ),
  );
  const launched = new Map<string, FeedRow>();
  for (const row of rows) {
    const step = launchStepOf(row);
    if (step !== undefined && launching.has(step) && !launched.has(step)) launched.set(step, row);
  }
  const moved = new Set(launched.values());
  return rows.flatMap((row) => {
    if (moved.has(row)) return [];
    return (row.kind === 'flow' && launched.get(row.stepId ?? '')) || row;
  });
}
