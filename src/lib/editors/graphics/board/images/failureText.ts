import { t } from '#lib/core/translate.svelte.ts';
import type { FailedImage } from '../../imageHandlers.ts';

const ERRORS = [
  'imageAi.prompt.needed',
  'imageAi.failed.noBridge',
  'imageAi.failed.noneChosen',
  'imageAi.failed.nothingDrawn',
] as const;

const CAUSES = [
  'examples_know_nothing',
  'examples_cannot_change',
  'no_plain_ground',
  'picture_server_away',
  'picture_server_busy',
  'picture_key_refused',
] as const;

const REASONS = ['too_large', 'storage_full', 'refused', 'quota'] as const;

/** Why there is no picture, for the person who wanted one. */
export function failureText({ error, reason, cause }: FailedImage): string {
  const own = ERRORS.find((key) => key === error);
  if (own) return t(own);
  if (error === 'the edited layer left the scene') return t('imageAi.failed.gone');
  const known = CAUSES.find((one) => one === cause);
  if (known) return t(`imageAi.failed.${known}`);
  const kind = REASONS.find((one) => one === reason);
  if (kind) return t(`imageAi.failed.${kind}`);
  // Only the server knows what it holds against these words.
  if (cause === 'picture_refused') return t('imageAi.failed.picture_refused', { says: error });
  return t('imageAi.failed.failure');
}
