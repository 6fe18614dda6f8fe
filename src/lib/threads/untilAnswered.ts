import { failureKind } from '#lib/bridge/failures/failure.ts';

const ATTEMPTS = 3;
const RETRY_MS = 500;

/** Sends again what may have arrived without an answer. Its id keeps it from being done twice. */
export async function untilAnswered<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await send();
    } catch (failure) {
      if (!mayHaveArrived(failure) || attempt === ATTEMPTS) throw failure;
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS * attempt));
    }
  }
}

export function mayHaveArrived(failure: unknown): boolean {
  return ['network', 'server'].includes(failureKind(failure));
}
