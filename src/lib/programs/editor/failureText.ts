import { failureMessageKey, failureReason, memberOf } from '#lib/bridge/failures/failure.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** Why something could not be done with a programme. */
export function failureText(failure: unknown): string {
  if (failureReason(failure) !== 'deck_missing') return t(failureMessageKey(failure));
  const names = memberOf(memberOf(failure, 'details'), 'subjects');
  return t('programs.editor.deckMissing', { name: Array.isArray(names) ? names.join(', ') : '' });
}
