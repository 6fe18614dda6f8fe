import * as v from 'valibot';
import { given, isRecord, numberAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import { runEndingSchema, type RunEnding } from '#lib/bridge/runEvents/runEnding.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** What the service tells the person in the conversation; the metadata say what about. */
export interface NotificationRow extends RowBase {
  kind: 'notification';
  content: string;
  metadata: Readonly<Record<string, unknown>>;
}

export const notificationKind: Kind<NotificationRow> = {
  look: 'line',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  // The rows are stored messages.
  events: {},
};

/** What an agent that worked by itself says when it ends. */
export interface AgentNotification {
  agentJobId: string;
  status: 'completed' | 'failed' | 'stopped';
  summary: string;
  agentType?: string;
  title?: string;
  ending?: RunEnding;
  /** From the second on. */
  attempt?: number;
  continued?: true;
  reportPath?: string;
}

/** Reads a stored message of the service; undefined when it tells of something else. */
export function agentNotificationOf(
  role: string,
  metadata: unknown,
  content: string,
): AgentNotification | undefined {
  if (role !== 'system' || !isRecord(metadata)) return undefined;
  const agentJobId = textAt(metadata, 'agentJobId');
  if (metadata['kind'] !== 'agent_notification' || agentJobId === undefined) return undefined;
  const attempt = numberAt(metadata, 'attempt') ?? 1;
  return {
    agentJobId,
    status: statusOf(textAt(metadata, 'status') ?? 'completed'),
    summary: content.trim(),
    ...given({
      agentType: textAt(metadata, 'agentType'),
      title: textAt(metadata, 'title'),
      ending: endingOf(metadata['ending']),
      attempt: attempt >= 2 ? attempt : undefined,
      continued: metadata['continued'] === true ? (true as const) : undefined,
      reportPath: textAt(metadata, 'reportPath'),
    }),
  };
}

function statusOf(status: string): AgentNotification['status'] {
  if (stepStateOf(status) === 'failed') return 'failed';
  return ['stopped', 'canceled', 'killed'].includes(status) ? 'stopped' : 'completed';
}

function endingOf(value: unknown): RunEnding | undefined {
  const { success, output } = v.safeParse(runEndingSchema, value);
  return success ? output : undefined;
}
