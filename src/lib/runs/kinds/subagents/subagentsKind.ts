import type { DelegationRow } from '../delegation/delegationKind.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** The agents that a step has at work. */
export interface SubagentsRow extends AgentsRow {
  kind: 'subagents';
  parentSkillId?: string;
}

export interface AgentsRow extends RowBase {
  /** The step that started them. */
  parentStepId: string;
  children: readonly StartedAgent[];
  parentLive: boolean;
}

/** An agent that a run started, or another assistant to which it handed over. */
export interface StartedAgent {
  id: string;
  agentType: string;
  /** "in_progress" or "pending" while it lives. */
  status: string;
  title?: string;
  findings?: readonly AgentFinding[];
  /** What it waits to be told; `answerBy` in epoch milliseconds, or 0. */
  openQuestion?: { text: string; answerBy: number };
  progress?: string;
  handoff?: { role: string; threadId?: string };
}

export interface AgentFinding {
  messageId: string;
  claim: string;
  evidence: string;
  severity: string;
  verdict: string;
}

export type AgentGroup = SubagentsRow | DelegationRow;

/** A kind whose rows are groups of agents: they have all but their key and their events in common. */
export function agentsKind<Row extends AgentGroup>(
  own: Pick<Kind<Row>, 'key' | 'events'>,
): Kind<Row> {
  return {
    look: 'line',
    isRunning: ({ parentLive }) => parentLive,
    atRunEnd: (row) => (row.parentLive ? { ...row, parentLive: false } : row),
    standing: () => 'apart',
    extras: () => ({ standalone: true }),
    ...own,
  };
}

export const subagentsKind = agentsKind<SubagentsRow>({
  key: ({ parentStepId }) => `subs:${parentStepId}`,
  events: {},
});

export function isAgentGroup(row: FeedRow): row is AgentGroup {
  return row.kind === 'subagents' || row.kind === 'delegation';
}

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

/** A started agent with this status is at work, or about to be. */
export function isActiveStatus(status: string): boolean {
  return status === 'in_progress' || status === 'pending';
}

/** Whether a group of agents lives: as it says itself, or else while one of them does. */
export function groupLive(
  own: boolean | undefined,
  children: readonly { status: string }[],
  enabled = true,
): boolean {
  return enabled && (own ?? children.some(({ status }) => isActiveStatus(status)));
}

/** The list with the item in the place of the one with the same key, or at the end. */
export function upsertBy<Item>(
  list: readonly Item[] | null | undefined,
  item: Item,
  keyOf: (item: Item) => unknown,
  merge: (before: Item, item: Item) => Item = (_, now) => now,
): Item[] {
  const items = [...(list ?? [])];
  const key = keyOf(item);
  const place = items.findIndex((one) => keyOf(one) === key);
  const before = items[place];
  if (before === undefined) items.push(item);
  else items[place] = merge(before, item);
  return items;
}
