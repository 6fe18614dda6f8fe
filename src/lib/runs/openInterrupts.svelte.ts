import { untrack } from 'svelte';
import * as v from 'valibot';
import type { Interrupt } from '#lib/bridge/access/bridgeEvents.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { forgetEntries } from './interrupts/keptEntries.ts';
import { threadOfRun } from './runThreads.svelte.ts';

/** What a run waits on: a question to the person, or something that they are to allow. */
export interface OpenInterrupt extends Interrupt {
  /** An answer is on its way, or was taken. */
  submitting: boolean;
  /** It can no longer be answered; it was answered elsewhere, or the run went on without. */
  lapsed: boolean;
}

let open = $state.raw<readonly OpenInterrupt[]>([]);
let following = false;

/**
 * Keeps track of what runs wait on, from now on. To be called before the first run is followed: the
 * bridge tells of each interrupt once.
 */
export function followInterrupts(): void {
  if (following || !hasBridge()) return;
  following = true;
  const bridge = getBridge();
  bridge.on('agent:interrupt', (interrupt) => {
    const others = open.filter((one) => !isSame(one, interrupt));
    open = [...others, { ...interrupt, submitting: false, lapsed: false }];
  });
  bridge.on('agent:event', ({ runId, event }) => {
    if (event.eventType === 'interrupt.closed') {
      open = open.filter((one) => one.runId !== runId || one.interruptId !== event.interruptId);
      if (event.interruptId) forgetEntries({ runId, interruptId: event.interruptId });
    }
    if (event.eventType === 'interrupt.resolved') noteResolved(runId, event.payload);
  });
}

const resolvedSchema = v.object({ interruptId: v.string() });

/** The run has an answer. When this page gave none, somebody was quicker. */
function noteResolved(runId: string, payload: unknown): void {
  const { success, output } = v.safeParse(resolvedSchema, payload);
  const interrupt = success && open.find((one) => isSame(one, { runId, ...output }));
  if (interrupt && !interrupt.submitting) markInterrupt(interrupt, { lapsed: true });
}

/** What the runs of a thread wait on, the oldest first. */
export function interruptsOfThread(threadId: string): OpenInterrupt[] {
  return open.filter(({ runId }) => threadOfRun(runId) === threadId);
}

/** Whether the run took the answer; when not, and without a failure, it had one already. */
export type AnswerOutcome = { ok: true } | { ok: false; failure?: unknown };

/** Gives a run its answer; what it says depends on what was asked. */
export async function answerInterrupt(
  interrupt: OpenInterrupt,
  answer: Readonly<Record<string, unknown>>,
): Promise<AnswerOutcome> {
  const { runId, interruptId } = interrupt;
  markInterrupt(interrupt, { submitting: true });
  try {
    const { accepted } = await getBridge().invoke('agent:resolve', {
      agentId: runId,
      response: { ...answer, interruptId },
    });
    if (accepted) return { ok: true };
    markInterrupt(interrupt, { submitting: false, lapsed: true });
    return { ok: false };
  } catch (failure) {
    markInterrupt(interrupt, { submitting: false });
    return { ok: false, failure };
  }
}

/** For an answer that is not given by `answerInterrupt`. */
export function markInterrupt(
  interrupt: InterruptName,
  state: Partial<Pick<OpenInterrupt, 'submitting' | 'lapsed'>>,
): void {
  const marked = untrack(() => open).map((one) =>
    isSame(one, interrupt) ? { ...one, ...state } : one,
  );
  open = marked;
}

type InterruptName = Pick<Interrupt, 'runId' | 'interruptId'>;

function isSame(one: InterruptName, other: InterruptName): boolean {
  return one.runId === other.runId && one.interruptId === other.interruptId;
}
