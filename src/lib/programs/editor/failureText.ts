import { failureReason, memberOf } from '#lib/bridge/failures/failure.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';

/** Why something could not be done with a programme. */
export function failureText(failure: unknown): string {
  if (failureReason(failure) !== 'deck_missing') return loadErrorText(failure);
  const names = memberOf(memberOf(failure, 'details'), 'subjects');
  return t('programs.editor.deckMissing', { name: Array.isArray(names) ? names.join(', ') : '' });
}
