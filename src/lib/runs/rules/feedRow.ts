import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { ArtifactWriting } from './artifactWriting.ts';
import type { ReportFold, StepChip, WebCrawlCard } from './eventRecords.ts';
import type { OpCard } from './opCard.ts';
import type { RunErrorLine, RunFailure } from './runFailure.ts';
import type { ToolFacts } from './toolFacts.ts';

/**
 * One row of a conversation's feed. Rows are never changed: whoever has news of one puts a new row
 * under its key (`feedKeyOf`), so that a page draws again only what differs.
 */
export type FeedRow =
  | UserRow
  | NotificationRow
  | AssistantRow
  | StreamRow
  | ReasoningRow
  | FlowRow
  | InfoRow
  | MemoryRow
  | OpRow
  | SubagentsRow
  | DelegationRow
  | AgentLaunchRow
  | WebCrawlRow
  | ReportRow
  | RunErrorRow
  | ScheduleCardRow
  | MutationRow
  | ChipRow;

export type RowKind = FeedRow['kind'];
export type RowOf<Kind extends RowKind> = Extract<FeedRow, { kind: Kind }>;

interface RowBase {
  id: string;
  /** What `feedKeyOf` says, on every row that stands in a feed. */
  feedKey?: string;
  /** Where it stands in the feed, in epoch milliseconds; it stays as the row goes on. */
  timestamp: number;
  runId?: string | null;
}

/** What a person wrote. */
export interface UserRow extends RowBase {
  kind: 'user';
  content: string;
  attachments?: readonly MessageAttachment[];
  sentAt?: number;
  /** The service has not confirmed it yet. */
  pending?: boolean;
  /** The assistant that handed the conversation over with these words. */
  handedOffBy?: string;
  /** The place in an artefact that the words are about. */
  commentedOn?: { artifactId: string; title: string; anchor?: unknown };
}

/** What the service tells the person in the conversation; the metadata say what about. */
export interface NotificationRow extends RowBase {
  kind: 'notification';
  content: string;
  metadata: Readonly<Record<string, unknown>>;
}

/** What an agent answered. */
export interface AssistantRow extends RowBase {
  kind: 'assistant';
  content: string;
  /** The steps whose prose the answer says again; that prose is not shown beside it. */
  stepIds: readonly string[];
  /** Set on the answer of a run. */
  variant?: 'result';
  /** Answers to the same question, of which one is shown. */
  variantGroup?: string;
}

interface WrittenRow extends RowBase {
  stepId: string | null;
  /** Which text of the step, counted from 0. */
  segment?: number;
  text: string;
  streaming: boolean;
  /** It comes from the stored history. */
  durable: boolean;
}

/** What an agent writes between and after its steps. */
export interface StreamRow extends WrittenRow {
  kind: 'stream';
}

/** What an agent thinks aloud. */
export interface ReasoningRow extends WrittenRow {
  kind: 'reasoning';
  durationMs?: number;
}

/** A step of a run, a call of a tool without a card of its own, or something that happened. */
export interface FlowRow extends RowBase {
  kind: 'flow';
  stepId?: string;
  /** "action" for steps, "error" for failures; otherwise the service's word. */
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

/** Something that an agent tells the person while it works. */
export interface InfoRow extends RowBase {
  kind: 'info';
  nodeId: string;
  content: string;
  /** The same words have come as prose already. */
  alreadyStreamed: boolean;
}

/** What a run took from the person's memory. */
export interface MemoryRow extends RowBase {
  kind: 'memory';
  state: 'off' | 'used';
  /** Who turned memory off; null for another reason. */
  off: 'person' | 'thread' | null;
  used: readonly UsedMemory[];
}

export interface UsedMemory {
  key: string;
  /** Null for a memory that the thread does not know. */
  id: string | null;
  name: string | null;
}

/** A call of a tool that has a card of its own. */
export type OpRow = OpCard &
  RowBase & {
    toolCallId?: string;
    /** The tool's name. */
    tool?: string;
    live?: boolean;
    completedAt?: number;
    notRun?: boolean;
  };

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

interface AgentsRow extends RowBase {
  /** The step that started them. */
  parentStepId: string;
  children: readonly StartedAgent[];
  parentLive: boolean;
}

export interface SubagentsRow extends AgentsRow {
  kind: 'subagents';
  parentSkillId?: string;
}

export interface DelegationRow extends AgentsRow {
  kind: 'delegation';
}

export interface AgentLaunchRow extends RowBase {
  kind: 'agentlaunch';
  stepId: string;
}

/** Pages that an agent found and read. */
export interface WebCrawlRow extends RowBase {
  kind: 'webcrawl';
  card?: WebCrawlCard;
  at: number;
}

export interface ReportRow extends RowBase {
  kind: 'report';
  report: ReportFold;
}

/** Why a run failed. */
export interface RunErrorRow extends RowBase {
  kind: 'runerror';
  runId: string;
  errors: readonly RunErrorLine[];
}

/** The draft of a scheduled task that starts from the thread at this moment. */
export interface ScheduleCardRow extends RowBase {
  kind: 'schedulecard';
  threadId: string;
  threadAt: number;
}

/** A new version of an artefact. */
export interface MutationRow extends RowBase {
  kind: 'mutation';
  artifactId: string;
  artifactTitle?: string;
  fromVersion: number;
  toVersion: number;
  opType: string;
  summary: string;
  diffSummary?: unknown;
  /** An older version was restored since. */
  undone?: boolean;
}

/** A link to something that an agent made. */
export interface ChipRow extends RowBase {
  kind: 'chip';
  chip: StepChip;
}
