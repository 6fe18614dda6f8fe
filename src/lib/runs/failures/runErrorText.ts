import { isRunCause } from '../rules/runCauses.ts';
import type { RunErrorLine, RunFailure } from '../rules/runFailure.ts';
import type { FailureWording } from '../rules/failureWording.ts';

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
  const canRelaunch = failure?.runErrorKind === 'died_in_acting_call';
  return { text, ...(canRelaunch && { action: 'relaunch' }) };
}
