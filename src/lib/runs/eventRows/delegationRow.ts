import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '../events/payload.ts';
import type { DelegationRow, StartedAgent } from '../rules/feedRow.ts';
import { groupLive } from '../rules/agentGroup.ts';
import { upsertBy } from '../rules/upsertBy.ts';

/** The events that tell of the agents that a run started. */
function isDelegationEvent(eventType: string): boolean {
  return (
    eventType === 'task.launched' ||
    eventType === 'agent.message_sent' ||
    eventType === 'task.notification_ready'
  );
}

/** The agents of a run with one event more: another one, a message of one, or its end. */
export function delegationRowOf(
  event: RunEvent,
  before: DelegationRow | undefined,
): DelegationRow | undefined {
  const payload = payloadOf(event);
  const id = textAt(payload, 'taskId');
  if (id === undefined || !isDelegationEvent(event.eventType)) return before;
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
