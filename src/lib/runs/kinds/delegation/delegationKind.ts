import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import {
  agentsKind,
  type AgentsRow,
  groupLive,
  type StartedAgent,
  upsertBy,
} from '../subagents/subagentsKind.ts';
import type { ReadEvent } from '../kind.ts';

/** The agents to which a run gave a part of its work. */
export interface DelegationRow extends AgentsRow {
  kind: 'delegation';
}

const tell: ReadEvent = (feed, event) => {
  const before = feed.get(`deleg:${event.runId ?? textAt(payloadOf(event), 'stepId')}`);
  const row = delegationRowOf(event, before?.kind === 'delegation' ? before : undefined);
  if (row) feed.upsert(row);
};

export const delegationKind = agentsKind<DelegationRow>({
  key: ({ runId, parentStepId }) => `deleg:${runId ?? parentStepId}`,
  events: {
    'task.launched': tell,
    'agent.message_sent': tell,
    'task.notification_ready': tell,
  },
});

/** The agents of a run with one event more: another one, a message of one, or its end. */
function delegationRowOf(
  event: RunEvent,
  before: DelegationRow | undefined,
): DelegationRow | undefined {
  const payload = payloadOf(event);
  const id = textAt(payload, 'taskId');
  if (id === undefined) return before;
  const known = before?.children.find((child) => child.id === id);
  if (!known && event.eventType !== 'task.launched') return before;
  const child = childOf(event.eventType, { ...startedAgent(id, payload), ...known }, payload);
  const children = upsertBy(before?.children, child, (one) => one.id);
  return {
    kind: 'delegation',
    id: `delegation_${event.runId ?? id}`,
    timestamp: eventTimeOf(event) ?? Date.now(),
    runId: event.runId ?? null,
    parentStepId: textAt(payload, 'stepId') ?? '',
    ...before,
    children,
    parentLive: groupLive(undefined, children),
  };
}

function startedAgent(id: string, payload: Payload): StartedAgent {
  const { handoff } = payload;
  const role = isRecord(handoff) ? textAt(handoff, 'role') : undefined;
  return {
    id,
    agentType: textAt(payload, 'agentType') ?? '',
    status: 'in_progress',
    ...given({
      title: textAt(payload, 'title'),
      handoff: role === undefined ? undefined : { role },
    }),
  };
}

function childOf(eventType: string, child: StartedAgent, payload: Payload): StartedAgent {
  if (eventType === 'task.notification_ready') {
    return { ...child, status: textAt(payload, 'status') ?? 'completed' };
  }
  if (eventType !== 'agent.message_sent') return child;
  const text = (name: string) => textAt(payload, name) ?? '';
  switch (payload['kind']) {
    case 'finding': {
      const finding = {
        messageId: text('messageId'),
        claim: text('claim'),
        evidence: text('evidence'),
        severity: text('severity') || 'low',
        verdict: text('verdict') || 'plausible',
      };
      const others = child.findings?.filter(({ messageId }) => messageId !== finding.messageId);
      return { ...child, findings: [...(others ?? []), finding] };
    }
    case 'question': {
      const answerBy = numberAt(payload, 'answerBy') ?? 0;
      return { ...child, openQuestion: { text: text('question'), answerBy } };
    }
    case 'progress':
      return { ...child, progress: text('note') };
    default:
      return child;
  }
}
