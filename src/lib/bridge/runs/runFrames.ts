import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { HeardRunEvent } from '../access/bridgeEvents.ts';

/** A piece of text that an agent is writing; the data of a "delta" frame. */
export const fragmentSchema = v.object({
  agentId: v.string(),
  runId: v.string(),
  stepId: v.string(),
  kind: v.picklist(['text', 'reasoning']),
  delta: v.string(),
  /** The length of the segment's whole text with this piece: tells missing and repeated pieces. */
  accumulatedLength: v.number(),
  /** Which text of the step, counted from 0. */
  segment: v.number(),
  /** When the segment began; like `at` in epoch milliseconds. */
  segmentAt: v.number(),
  at: v.number(),
});

export type Fragment = v.InferOutput<typeof fragmentSchema>;

const eventSchema = v.looseObject({
  eventType: v.pipe(v.string(), v.nonEmpty()),
  payload: v.fallback(v.optional(v.record(v.string(), v.unknown())), undefined),
});

/** The event that a "delta" frame gives; nothing when it holds no fragment. */
export function readDelta(data: string | null): HeardRunEvent | undefined {
  const { success, output } = v.safeParse(fragmentSchema, jsonIn(data ?? ''));
  if (!success) return undefined;
  return {
    eventType: 'channel.stream_delta',
    runId: output.runId,
    createdAt: new Date(output.at).toISOString(),
    payload: output,
  };
}

/** The event of a "live" frame; nothing when it cannot be read. */
export function readRunEvent(data: string | null): HeardRunEvent | undefined {
  const { success, output } = v.safeParse(eventSchema, jsonIn(data ?? ''));
  return success ? output : undefined;
}

/** Whether a stream begins together with its run, so that nothing was told before. */
export function isStartOfRun(name: string, data: string): boolean {
  return name === 'position' && v.is(v.object({ isStart: v.literal(true) }), jsonIn(data));
}

export function opensQuestion(event: HeardRunEvent): boolean {
  return event.eventType === 'interrupt.requested';
}

/** What a run's browser shows; nothing when the event tells of something else. */
export function browserPreviewOf(event: HeardRunEvent) {
  if (event.eventType !== 'skill.preview.browser') return undefined;
  const { frame, screenshotPath: _, phase, ...shown } = event.payload ?? {};
  return { shown, phase, frame: typeof frame === 'string' && frame !== '' ? frame : undefined };
}
