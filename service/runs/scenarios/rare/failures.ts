import type { Scenario, Values } from '../../../area/scenario.ts';

const CAUSES = [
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
  'model_not_allowed',
  'no_backend_in_residency',
  'unknown_instance',
  'speech_did_not_end',
  'continuation_not_supported',
  'context_too_large',
  'device_never_returned',
  'lease_expired',
  'ended_without_answer',
];

const UNDELIVERED = ['too_large', 'unsupported_format', 'not_found', 'storage_unreachable'];

function failure(name: string, failure: Values): Scenario {
  return {
    name: `fail-${name}`,
    title: `Failed: ${name}`,
    steps: [{ does: 'fail', failure, words: `Failed: ${name}` }],
  };
}

/** A run for everything that can end one badly. */
export const failures: readonly Scenario[] = [
  ...CAUSES.map((runErrorKind) => failure(runErrorKind, { runErrorKind, actingTool: 'checkout' })),
  ...UNDELIVERED.map((artifactReason) =>
    failure(`artifact_${artifactReason}`, {
      exceptionType: 'ArtifactNotDeliveredError',
      artifactReason,
    }),
  ),
  failure('unknown', { exceptionType: 'UnheardOfError' }),
];
