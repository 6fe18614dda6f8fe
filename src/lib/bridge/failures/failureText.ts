import { translate } from '#lib/core/translate.svelte.ts';
import { failureMessage, failureMessageKey } from './failure.ts';

/** What a person reads of a failure; the failure's own words go to the console. */
export function failureText(failure: unknown): string {
  const message = failureMessage(failure);
  if (message !== '') console.warn('[bridge]', message);
  return translate(failureMessageKey(failure));
}
