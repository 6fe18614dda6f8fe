import type { AgentLaunchRow } from './kinds/agentlaunch/agentLaunchKind.ts';
import type { ChipRow } from './kinds/chip/chipKind.ts';
import type { DecisionRow } from './kinds/decision/decisionKind.ts';
import type { DelegationRow } from './kinds/delegation/delegationKind.ts';
import type { NotificationRow } from './kinds/notification/notificationKind.ts';
import type { SubagentsRow } from './kinds/subagents/subagentsKind.ts';
import type { OpCard } from './kinds/opCard.ts';
import type { AssistantRow } from './kinds/assistant/assistantKind.ts';
import type { FlowRow } from './kinds/flow/flowKind.ts';
import type { InfoRow } from './kinds/info/infoKind.ts';
import type { MemoryRow } from './kinds/memory/memoryKind.ts';
import type { MutationRow } from './kinds/mutation/mutationKind.ts';
import type { PushedRow } from './kinds/pushed/pushedKind.ts';
import type { ReasoningRow } from './kinds/reasoning/reasoningKind.ts';
import type { ReportRow } from './kinds/report/reportKind.ts';
import type { RunErrorRow } from './kinds/runerror/runErrorKind.ts';
import type { ScheduleCardRow } from './kinds/schedulecard/scheduleCardKind.ts';
import type { StreamRow } from './kinds/stream/streamKind.ts';
import type { UserRow } from './kinds/user/userKind.ts';
import type { WebCrawlRow } from './kinds/webcrawl/webCrawlKind.ts';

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
  | DecisionRow
  | SubagentsRow
  | DelegationRow
  | AgentLaunchRow
  | WebCrawlRow
  | ReportRow
  | RunErrorRow
  | ScheduleCardRow
  | MutationRow
  | ChipRow
  | PushedRow;

export type RowKind = FeedRow['kind'];
export type RowOf<Kind extends RowKind> = Extract<FeedRow, { kind: Kind }>;

export interface RowBase {
  id: string;
  /** What `feedKeyOf` says, on every row that stands in a feed. */
  feedKey?: string;
  /** Where it stands in the feed, in epoch milliseconds; it stays as the row goes on. */
  timestamp: number;
  runId?: string | null;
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
