import type { DelegationRow, FeedRow, SubagentsRow } from '../rules/feedRow.ts';

export type AgentGroup = SubagentsRow | DelegationRow;

/** Agents are drawn with the step that started them; without that step they stand alone. */
export function splitStepGroups(
  groups: Iterable<AgentGroup>,
  shownSteps: ReadonlySet<string>,
): { insideStep: ReadonlyMap<string, readonly AgentGroup[]>; standalone: readonly AgentGroup[] } {
  const all = [...groups];
  const inside = all.filter(({ parentStepId }) => shownSteps.has(parentStepId));
  return {
    insideStep: Map.groupBy(inside, ({ parentStepId }) => parentStepId),
    standalone: all.filter(({ parentStepId }) => !shownSteps.has(parentStepId)),
  };
}

export function isAgentGroup(row: FeedRow): row is AgentGroup {
  return row.kind === 'subagents' || row.kind === 'delegation';
}
