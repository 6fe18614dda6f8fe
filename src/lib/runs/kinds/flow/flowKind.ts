import type { RunFailure } from '../../runFailure.ts';
import type { StepCompanions } from '../../drawPlan.ts';
import type { FeedGroups } from '../../groupFeedRows.ts';
import type { ArtifactWriting } from '../../artifactWriting.ts';
import { stepKey } from '#lib/bridge/runEvents/steps.ts';
import { isCommandTool, type ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';
import { toolGlyph } from '../../sentences/toolGlyphs.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind, Standing } from '../kind.ts';
import { FLOW_EVENTS } from './flowEvents.ts';

/** A step of a run, a call of a tool without a card of its own, or something that happened. */
export interface FlowRow extends RowBase {
  kind: 'flow';
  stepId?: string;
  /** "action" for steps, "error" for failures; "question", "attention" or the service's word for news. */
  category: string;
  text: string;
  toolName?: string;
  toolArgs?: Readonly<Record<string, unknown>>;
  stepTitle?: string;
  /** What a step without a tool does: "thinking", "compaction" … */
  titleKind?: string;
  skillId?: string;
  parentStepId?: string;
  startedAt?: number;
  completedAt?: number;
  /** The step is under way. */
  live?: boolean;
  /** It was under way when its run ended. */
  brokenOff?: boolean;
  /** The call was not run; a text says why. */
  notRun?: boolean | string;
  toolPath?: string;
  /** The first and the last line. */
  toolRange?: readonly [number, number];
  /** How the step gets on, in the service's words. */
  liveMessage?: string;
  /** Why the agent does it. */
  reason?: string;
  facts?: ToolFacts;
  /** Why the call failed, in the tool's words. */
  errorMessage?: string;
  tokensFreed?: number;
  /** What became of summarising the conversation; the sizes are tokens. */
  compaction?: { unfinished?: boolean; fold?: { before: number; after: number } };
  /** How long the tool was allowed to take, once it took longer. */
  stalledBudgetMs?: number;
  subSteps?: readonly SubStep[];
  /** How far the step has come with an artefact that it writes. */
  writing?: ArtifactWriting;
  failure?: RunFailure;
  /** It marks the failed end of its run. */
  failedEnd?: boolean;
}

/** A part of a step; its label's fields are the skill's own. */
export interface SubStep {
  id: string;
  /** "done", "in_progress", "failed" or "skipped"; anything else is still to come. */
  status: string;
  readonly [labelField: string]: unknown;
}

export const flowKind: Kind<FlowRow> = {
  look: 'line',
  key: ({ stepId, id }) => (stepId ? stepKey(stepId) : `flow:${id}`),
  isRunning: ({ live }) => live === true,
  atRunEnd: (row) => (row.live ? { ...row, live: false, brokenOff: true } : row),
  standing: standingOf,
  events: FLOW_EVENTS,
  thought({ titleKind, skillId, live = false, timestamp, startedAt = timestamp, completedAt }) {
    if (titleKind !== 'thinking' || skillId) return undefined;
    const measured = !live && completedAt !== undefined;
    const durationMs = measured ? Math.max(0, completedAt - startedAt) : null;
    return { text: '', live, startedAt, durationMs };
  },
  extras(row, groups) {
    const beside = companionsOf(row, groups);
    return beside === NO_COMPANIONS ? ALONE : { beside };
  },
};

function standingOf(row: FlowRow): Standing {
  // Something was told of a step of which nothing else is known.
  if (!(row.text || row.toolName || row.titleKind || row.skillId || row.failure)) return 'hidden';
  // The new version has a line of its own.
  if (row.toolName === 'change_document' && !row.live && !row.errorMessage) return 'hidden';
  if (row.titleKind === 'thinking' || row.titleKind === 'rereading') return 'between';
  if (!row.toolName || row.notRun) return 'apart';
  if (isCommandTool(row.toolName)) return 'command';
  const family = toolGlyph(row.toolName)?.family;
  if (family === 'recherche' || row.toolName === 'web_search') return 'search';
  return family === 'lecture' || family === 'web' ? 'read' : 'step';
}

export const NO_COMPANIONS: StepCompanions = { checklist: [], subagents: [], delegations: [] };

/** What most steps have is one record, which is quickly compared. */
const ALONE = { beside: NO_COMPANIONS };

/** What is drawn under the line of a step; nothing under any other row. */
export function companionsOf(row: FeedRow, { agents }: Pick<FeedGroups, 'agents'>): StepCompanions {
  if (row.kind !== 'flow') return NO_COMPANIONS;
  const groups = agents.get(row.stepId ?? '') ?? [];
  if (groups.length === 0 && !row.subSteps?.length) return NO_COMPANIONS;
  return {
    checklist: row.subSteps ?? [],
    subagents: groups.filter((group) => group.kind === 'subagents'),
    delegations: groups.filter((group) => group.kind === 'delegation'),
  };
}

/** The agent reads again what was said, before it goes on. */
export function isRereading(row: FeedRow): row is FlowRow {
  return row.kind === 'flow' && row.titleKind === 'rereading';
}

/** Most rereadings are over before anybody would have read of them. */
const SHOWN_AFTER_MS = 1_000;

export function showsRereading(row: FlowRow, now: number): boolean {
  return row.live === true && now - (row.startedAt ?? row.timestamp) >= SHOWN_AFTER_MS;
}
