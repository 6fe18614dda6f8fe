import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { given, listAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { stepExtras } from '../sentences/chainWords.ts';

/** What an event says of a step. */
export interface ChainStepFields extends Partial<ReturnType<typeof stepExtras>> {
  stepId?: string;
  parentStepId?: string;
  skillId?: string;
  toolName?: string;
  status?: string;
  reason?: string;
  thought?: string;
  toolPath?: string;
  /** The first and the last line. */
  toolRange?: readonly [number, number];
  title?: string;
}

export function chainStepFields(event: RunEvent): ChainStepFields {
  const payload = payloadOf(event);
  const [first, last, ...others] = listAt(payload, 'toolRange');
  const isRange = typeof first === 'number' && typeof last === 'number' && others.length === 0;
  return given({
    stepId: textAt(payload, 'stepId'),
    parentStepId: textAt(payload, 'parentStepId'),
    skillId: textAt(payload, 'skillId'),
    toolName: textAt(payload, 'toolName'),
    status: textAt(payload, 'status'),
    reason: event.eventType === 'step.update' ? textAt(payload, 'reason') : undefined,
    thought: textAt(payload, 'content'),
    toolPath: textAt(payload, 'toolPath'),
    toolRange: isRange ? ([first, last] as const) : undefined,
    title: textAt(payload, 'title'),
    ...stepExtras(payload),
  });
}
