import type { Translate } from '#lib/core/texts/dictionary.ts';
import { given, textAt, type Payload } from '#lib/bridge/runEvents/payload.ts';
import type { RunEnding } from '#lib/bridge/runEvents/runEnding.ts';
import { stepKey } from '#lib/bridge/runEvents/steps.ts';
import { parseToolStalled, stalledBudgetText } from '#lib/bridge/runEvents/toolStalled.ts';

/** Why the service refuses to start a run. */
export const RUN_REFUSAL_CAUSES = [
  'model_not_allowed',
  'no_backend_in_residency',
  'unknown_instance',
  'speech_did_not_end',
  'continuation_not_supported',
  'context_too_large',
] as const;

/** How a run ended whose computer went away. */
export const DEVICE_CAUSES = [
  'device_never_returned',
  'lease_expired',
  'ended_without_answer',
] as const;

/** Every cause of a failed run. */
export const RUN_FAILURE_CAUSES = [
  'provider_rate_limited',
  'memory_cap_exceeded',
  'killed',
  'egress_lost',
  'thread_store_unavailable',
  'conversation_unavailable',
  'backend_refused',
  'live_restart_refused',
  'thread_history_refused',
  'died_in_acting_call',
  ...RUN_REFUSAL_CAUSES,
  ...DEVICE_CAUSES,
] as const;

export type RunCause = (typeof RUN_FAILURE_CAUSES)[number];

/** Marks a run that was tried again. */
export const RETRIED = 'retried';

const known: ReadonlySet<unknown> = new Set(RUN_FAILURE_CAUSES);

export function isRunCause(value: unknown): value is RunCause {
  return known.has(value);
}

/** What an event says of a failure. */
export interface RunFailure {
  /** A run cause: see `isRunCause`. */
  runErrorKind?: string;
  /** The tool that was at work when the run died. */
  actingTool?: string;
  exceptionType?: string;
  artifactReason?: string;
}

export function runFailureOf(payload: Payload): RunFailure {
  return given({
    runErrorKind: textAt(payload, 'runErrorKind'),
    actingTool: textAt(payload, 'actingTool'),
    exceptionType: textAt(payload, 'exceptionType'),
    artifactReason: textAt(payload, 'artifactReason'),
  });
}

/** A failure as the person reads it. */
export interface RunErrorLine {
  text: string;
  /** The run can be started again. */
  action?: 'relaunch';
  /** The raw cause, when there is no text for it. */
  detail?: string;
}

/**
 * Where a failure is told: nowhere when the run got over it, on the row of the step that failed, or
 * in a row of its own.
 */
export type FailurePlacement = 'recovered' | 'own-row' | { card: string };

export function placeFailure(payload: Payload): FailurePlacement {
  const { recovered, outcome, stepId } = payload;
  if (recovered === true || outcome === RETRIED) return 'recovered';
  return typeof stepId === 'string' && stepId !== '' ? { card: stepKey(stepId) } : 'own-row';
}

/** The texts that a failure is told with. */
export interface FailureWording {
  t: Translate;
  /** What a person calls a tool. */
  toolLabel(toolName: string): string;
}

/** Why a file that the agent made did not reach the person. */
const DELIVERY_REASONS = [
  'too_large',
  'unsupported_format',
  'not_found',
  'storage_unreachable',
] as const;

/** Why a run failed; undefined for a failure that has no text. */
export function runErrorKindText(
  failure: RunFailure | null | undefined,
  { t, toolLabel }: FailureWording,
): string | undefined {
  const { runErrorKind, actingTool, exceptionType, artifactReason } = failure ?? {};
  if (isRunCause(runErrorKind)) {
    if (runErrorKind !== 'died_in_acting_call') return t(`chat.runErrorKind.${runErrorKind}`);
    const tool = actingTool ? toolLabel(actingTool) : t('chat.actingToolExternal');
    return t('chat.runErrorKind.died_in_acting_call', { tool });
  }
  if (exceptionType === 'LlmRateLimitedError') return t('chat.runErrorKind.provider_rate_limited');
  if (exceptionType !== 'ArtifactNotDeliveredError') return undefined;
  const reason = DELIVERY_REASONS.find((known) => known === artifactReason);
  return t(`chat.artifactNotDelivered.${reason ?? 'unknown'}`);
}

/** A failure as its card tells it; `detail` stands in for a text that is missing. */
export function runErrorLine(
  failure: RunFailure | null | undefined,
  detail: string | undefined,
  wording: FailureWording,
): RunErrorLine {
  const text = runErrorKindText(failure, wording);
  if (text === undefined) return { text: wording.t('chat.runFailed'), ...(detail && { detail }) };
  return { text, ...(canRelaunch(failure) && { action: 'relaunch' }) };
}

/** The card of the failed run offers to start it again. */
export function canRelaunch(failure: RunFailure | null | undefined): boolean {
  return failure?.runErrorKind === 'died_in_acting_call';
}

/** Says which tool takes longer than it was allowed. */
export function toolStalledText(payload: unknown, { t, toolLabel }: FailureWording): string {
  const stalled = parseToolStalled(payload);
  if (!stalled) return t('chat.toolStalled.generic');
  return `${toolLabel(stalled.tool)} · ${stalledBudgetText(stalled.budgetMs, t)}`;
}

/** What is left of a turn whose agent stopped without an answer. */
export interface UnfinishedTurn {
  cause?: string | undefined;
  /** How much it had found. */
  gathered?: number | undefined;
  /** The names of the files that it leaves. */
  files?: readonly string[] | undefined;
}

/** Says of an unfinished turn why it ended, and what there is to go on from. */
export function unfinishedTurnText(
  turn: UnfinishedTurn | undefined,
  t: Translate,
): string | undefined {
  if (!turn) return undefined;
  const { gathered = 0, files = [] } = turn;
  const cause = endingCauseText(turn.cause, t);
  return [
    cause ? t('chat.unfinishedTurnBecause', { cause }) : t('chat.unfinishedTurn'),
    gathered > 0 && t('chat.unfinishedTurnGathered', { n: gathered }),
    files.length > 0 && t('chat.unfinishedTurnFiles', { files: files.join(', ') }),
    t('chat.unfinishedTurnAskAgain'),
  ]
    .filter(Boolean)
    .join(' ');
}

/** Why a run ended before its time; undefined for a cause that says nothing to a person. */
export function endingCauseText(cause: string | undefined, t: Translate): string | undefined {
  const known = TOLD_CAUSES.find((told) => told === cause);
  return known && t(`chat.endingCause.${known}`);
}

const TOLD_CAUSES = [
  'time_limit',
  'steps_spent',
  'no_progress',
  'repeated_failure',
  'run_error',
  'llm_stalled',
  'killed',
] as const satisfies readonly RunEnding['ending']['cause'][];
