import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { fragmentSchema } from '#lib/bridge/runs/runFrames.ts';
import * as v from 'valibot';

/** A line of a conversation, as it is drawn. Its key is the same while it is written and once stored. */
export interface Entry {
  key: string;
  at: number;
  kind: 'person' | 'agent' | 'thought' | 'step' | 'failure';
  text: string;
  running: boolean;
}

export function entryOfMessage(message: ThreadMessage): Entry {
  const stepId = message.metadata?.['proseStepId'];
  return {
    key: typeof stepId === 'string' ? `text:${stepId}` : `message:${message.messageId}`,
    at: Date.parse(message.createdAt),
    kind: message.role === 'user' ? 'person' : 'agent',
    text: message.content,
    running: false,
  };
}

const stepSchema = v.object({
  stepId: v.string(),
  status: v.string(),
  title: v.string(),
  startedAt: v.number(),
});

/** What an event adds to the conversation, or changes in it; nothing for events that are not shown. */
export function entryOfEvent(
  event: HeardRunEvent,
  known: (key: string) => Entry | undefined,
): Entry | undefined {
  const at = Date.parse(event.createdAt ?? '');
  if (event.eventType === 'channel.stream_delta') {
    const fragment = v.safeParse(fragmentSchema, event.payload);
    return fragment.success ? entryOfFragment(fragment.output, known) : undefined;
  }
  if (event.eventType === 'run.failed' && event.text) {
    return { key: `end:${event.runId}`, at, kind: 'failure', text: event.text, running: false };
  }
  if (event.eventType === 'thought.emitted') {
    const { stepId, content } = event.payload ?? {};
    if (typeof stepId !== 'string' || typeof content !== 'string') return undefined;
    const key = `thought:${stepId}`;
    return { key, at: known(key)?.at ?? at, kind: 'thought', text: content, running: false };
  }
  const step = v.safeParse(stepSchema, event.payload);
  if (event.eventType !== 'step.update' || !step.success) return undefined;
  const { stepId, status, title, startedAt } = step.output;
  const running = status === 'running';
  return { key: `step:${stepId}`, at: startedAt, kind: 'step', text: title, running };
}

function entryOfFragment(
  { stepId, kind, delta, accumulatedLength, segmentAt }: v.InferOutput<typeof fragmentSchema>,
  known: (key: string) => Entry | undefined,
): Entry | undefined {
  const key = `${kind === 'text' ? 'text' : 'thought'}:${stepId}`;
  const before = known(key);
  const written = before?.text ?? '';
  const from = accumulatedLength - delta.length;
  // A piece that comes again changes nothing; one after a gap waits for the stored text.
  if (accumulatedLength <= written.length || from > written.length) return before;
  return {
    key,
    at: before?.at ?? segmentAt,
    kind: kind === 'text' ? 'agent' : 'thought',
    text: written.slice(0, from) + delta,
    running: true,
  };
}
