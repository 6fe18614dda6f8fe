import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** That an agent started another one. */
export interface AgentLaunchRow extends RowBase {
  kind: 'agentlaunch';
  stepId: string;
}

export const agentLaunchKind: Kind<AgentLaunchRow> = {
  look: 'line',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  // The rows are read from the stored calls of an answer.
  events: {},
};

/** The tool with which an agent starts another one. */
export function isLaunchTool(toolName: string | undefined): boolean {
  return toolName?.toLowerCase() === 'agent';
}

/** Puts what a step launched in the place of the step. */
export function placeLaunches(rows: readonly FeedRow[]): FeedRow[] {
  const launching = new Set(
    rows.flatMap((row) =>
      row.kind === 'flow' && row.stepId && isLaunchTool(row.toolName) ? row.stepId : [],
    ),
  );
  const launched = new Map<string, FeedRow>();
  for (const row of rows) {
    if (row.kind !== 'agentlaunch' || !launching.has(row.stepId)) continue;
    if (!launched.has(row.stepId)) launched.set(row.stepId, row);
  }
  const moved = new Set(launched.values());
  return rows.flatMap((row) => {
    if (moved.has(row)) return [];
    return (row.kind === 'flow' && launched.get(row.stepId ?? '')) || row;
  });
}
