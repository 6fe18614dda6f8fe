import { failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { RUN_REFUSAL_CAUSES } from '#lib/runs/runFailure.ts';

/** Why the service did not let an agent begin. */
export function runRefusalText(failure: unknown): string {
  const reason = failureReason(failure);
  const cause = RUN_REFUSAL_CAUSES.find((known) => known === reason);
  return cause ? translate(`chat.runErrorKind.${cause}`) : failureText(failure);
}
