import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isSuspendedRunStatus } from '#lib/bridge/wire/runStatus.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { skillPhaseSchema } from '#lib/bridge/runEvents/skillPhase.ts';
import { parseToolStalled } from '#lib/bridge/runEvents/toolStalled.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { applyWritingEvent } from '#lib/runs/artifactWriting.ts';
import type { RunState, StepProgress } from '#lib/runs/runState.ts';
import { runStateOf, updateRunState } from '#lib/runs/runStates.svelte.ts';
import * as v from 'valibot';

/** A run that waits for the person, or for its computer, writes nothing. */
const PHASES: ReadonlyMap<string, string> = new Map([
  ['run.started', 'running'],
  ['run.resumed', 'running'],
  ['run.resumed_from_suspension', 'running'],
  ['channel.run_resumed', 'running'],
  ['interrupt.requested', 'suspended'],
  ['channel.run_suspended', 'suspended'],
  ['channel.run_held', 'held'],
  ['stop.requested', 'stopping'],
]);

const ENDS: ReadonlySet<string> = new Set(['completed', 'failed', 'stopped']);

/** Keeps what a run does right now, for the line that tells the person. `now` in epoch milliseconds. */
export function noteProgress(runId: string, event: HeardRunEvent, now: number): void {
  const phase = PHASES.get(event.eventType);
  const note = NOTES.get(event.eventType);
  if (!phase && !note) return;
  if (event.eventType === 'channel.stream_delta' && goesOnWriting(runStateOf(runId), event)) return;
  updateRunState(runId, (state) => {
    if (phase) state.phase = phase;
    else if (state.phase === 'queued') state.phase = 'running';
    note?.(state, event, now);
  });
}

/** The same for what a run did before this page listened. */
export function noteHistory(runId: string, events: readonly RunEvent[]): void {
  if (runStateOf(runId)?.stepOrder.length) return;
  for (const event of events) {
    if (event.runId === runId) noteProgress(runId, event, eventTimeOf(event) ?? Date.now());
  }
}

export function phaseOfStatus(status: string): string {
  if (isSuspendedRunStatus(status)) return 'suspended';
  return status === 'in_progress' ? 'running' : 'queued';
}

export function phaseOfEnd(status: string): string {
  return status === 'completed' || status === 'failed' ? status : 'stopped';
}

export function hasEnded(runId: string): boolean {
  return ENDS.has(runStateOf(runId)?.phase ?? '');
}

type Note = (state: RunState, event: HeardRunEvent, now: number) => void;

const noteStep: Note = (state, event, now) => {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  if (stepId === undefined) return;
  if (!state.steps.has(stepId)) state.stepOrder.push(stepId);
  const told = given({
    toolName: textAt(payload, 'toolName'),
    titleKind: textAt(payload, 'titleKind'),
    done: stepStateOf(textAt(payload, 'status')) !== 'running' || undefined,
  });
  const before = state.steps.get(stepId);
  const toolInput = toolInputOf(payload, before?.toolInput?.since ?? now);
  state.steps.set(stepId, { ...before, ...told, ...(toolInput && { toolInput }) });
  state.streamSegments = [];
};

/** What the call of a step works with; its event tells all of it at once. */
function toolInputOf(payload: Payload, since: number): StepProgress['toolInput'] {
  const tool = textAt(payload, 'toolName');
  const args = isRecord(payload['toolArgs']) ? payload['toolArgs'] : undefined;
  if (tool === undefined || !args) return undefined;
  return { tool, ...given({ path: textAt(args, 'path') }), since, seenAt: since, open: true };
}

const noteText: Note = (state, event) => {
  const { stepId, kind } = segmentOf(event);
  state.streamSegments = [{ stepId, kind, streaming: true }];
};

/** A run that tries again may have been told when. */
const noteRetry: Note = (state, event) => {
  const { retryAt } = payloadOf(event);
  if (typeof retryAt === 'number') state.waitsUntil = retryAt;
};

const notePhase: Note = (state, event, now) => {
  const { stepId: _, ...phase } = payloadOf(event);
  const { success, output } = v.safeParse(skillPhaseSchema, phase);
  if (!success) return;
  changeStep(state, event, ({ skillPhase: before }) => ({
    skillPhase: { ...output, since: before?.phase === output.phase ? before.since : now },
    // How far the skill is says more.
    toolInput: undefined,
  }));
};

const noteStall: Note = (state, event, now) => {
  const stalled = parseToolStalled(event.payload);
  if (stalled) changeStep(state, event, () => ({ stalled: { ...stalled, seenAt: now } }));
};

const noteWriting: Note = (state, event) => {
  const stepId = textAt(payloadOf(event), 'stepId') ?? '';
  const writing = applyWritingEvent(state.writingSteps?.get(stepId), event);
  if (!writing) return;
  state.writingSteps = new Map(state.writingSteps).set(stepId, writing);
  state.writing = writing;
};

const NOTES: ReadonlyMap<string, Note> = new Map<string, Note>([
  ['run.started', (state, event) => void (state.startedAt ??= eventTimeOf(event))],
  ['channel.stream_delta', noteText],
  ['step.update', noteStep],
  ['exception.caught', noteRetry],
  ['skill.phase', notePhase],
  ['tool.stalled', noteStall],
  ['artifact.writing.page', noteWriting],
  ['artifact.writing.ended', noteWriting],
  ['artifact.writing.failed', noteWriting],
]);

/** Changes the step that the event names, or else the one under way. */
function changeStep(
  { steps, stepOrder }: RunState,
  event: HeardRunEvent,
  change: (step: StepProgress) => Partial<StepProgress>,
): void {
  const named = textAt(payloadOf(event), 'stepId');
  const stepId = named ?? stepOrder.findLast((id) => !steps.get(id)?.done);
  const step = stepId === undefined ? undefined : steps.get(stepId);
  if (stepId !== undefined && step) steps.set(stepId, { ...step, ...change(step) });
}

/** Most pieces only continue the text of the one before. */
function goesOnWriting(state: RunState | undefined, event: HeardRunEvent): boolean {
  const { stepId, kind } = segmentOf(event);
  const last = state?.streamSegments.at(-1);
  return last?.streaming === true && last.stepId === stepId && last.kind === kind;
}

function segmentOf(event: HeardRunEvent) {
  const payload = payloadOf(event);
  const kind = payload['kind'] === 'reasoning' ? ('reasoning' as const) : ('text' as const);
  return { stepId: textAt(payload, 'stepId') ?? null, kind };
}
