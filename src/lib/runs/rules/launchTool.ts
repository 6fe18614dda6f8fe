import type { FeedRow } from './feedRow.ts';

/** The tool with which an agent starts another one. */
export function isLaunchTool(toolName: string | undefined): boolean {
  return toolName?.toLowerCase() === 'agent';
}

/** The step that launched what a row shows. */
export function launchStepOf(row: FeedRow): string | undefined {
  return row.kind === 'agentlaunch' ? row.stepId : undefined;
}
