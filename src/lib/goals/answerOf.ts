import type { BridgeEnvelope } from '#lib/bridge/failures/envelope.ts';
import { failureKind, failureMessage } from '#lib/bridge/failures/failure.ts';

/** What a channel answers; a call that throws has failed like one that is refused. */
export async function answerOf<Data>(
  call: () => Promise<BridgeEnvelope<Data>>,
): Promise<BridgeEnvelope<Data>> {
  try {
    return await call();
  } catch (failure) {
    return { ok: false, error: { kind: failureKind(failure), message: failureMessage(failure) } };
  }
}
