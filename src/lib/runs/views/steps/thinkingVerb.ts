import { t } from '#lib/core/translate.svelte.ts';
import type { ThinkingItem } from '../../folding/thinking.ts';
import { elapsedText } from '../../sentences/durationText.ts';
import { TOLD_FROM_MS } from '../rowTime.ts';

/** Says that an agent thinks or thought, and how long in all. */
export function thinkingVerb(parts: readonly ThinkingItem[], now: number) {
  const live = parts.some((part) => part.live);
  const ms = parts.reduce(
    (sum, { live, startedAt, durationMs }) =>
      sum + (live ? Math.max(0, now - startedAt) : (durationMs ?? 0)),
    0,
  );
  return {
    verb: live ? t('chat.thinking') : t('chat.thought'),
    time: ms < (live ? 1_000 : TOLD_FROM_MS) ? undefined : elapsedText(ms),
  };
}
