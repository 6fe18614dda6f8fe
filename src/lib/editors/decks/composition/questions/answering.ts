import type { Surroundings } from '../objectView.ts';
import type { SlideInteraction } from '../presentationState.svelte.ts';

interface Repeated {
  allowRetry: boolean;
  maxAttempts?: number | undefined;
}

/** How often somebody has answered, and whether they may once more. */
export function attemptsAt(
  objectId: string,
  { allowRetry, maxAttempts = 0 }: Repeated,
  { interactions }: Surroundings['presState'],
) {
  const attempts = interactions.filter((one) => one.objectId === objectId).length;
  const limit = maxAttempts > 0 ? maxAttempts : Infinity;
  return {
    attempts,
    limit,
    canRetry: allowRetry && attempts < limit,
    isUsedUp: allowRetry && attempts >= limit,
  };
}

/** Tells whoever plays the slide what was answered. */
export function tellAnswer(
  { callbacks, gameRuntime }: Pick<Surroundings, 'callbacks' | 'gameRuntime'>,
  interaction: Omit<SlideInteraction, 'timestamp'>,
  responses: { learnerResponse: string; correctResponse: string },
): void {
  callbacks.recordInteraction?.({ ...interaction, timestamp: Date.now() });
  const { objectId, result } = interaction;
  const judged = result === 'neutral' ? [] : [result];
  for (const event of [...judged, 'validated', 'complete'] as const) {
    gameRuntime?.dispatchElementEvent(objectId, event, responses);
  }
}
