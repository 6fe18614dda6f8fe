import { translate } from '#lib/core/translate.svelte.ts';
import { failureKind, failureMessage, failureMessageKey } from './failure.ts';

/** What a person reads of a failure; the failure's own words go to the console. */
export function failureText(failure: unknown): string {
  const message = failureMessage(failure);
  if (message !== '') console.warn('[bridge]', message);
  // Code that could not be fetched fails as an error of no kind.
  const isOffline = navigator.onLine === false && failureKind(failure) === 'unknown';
  return translate(isOffline ? 'bridgeError.network' : failureMessageKey(failure));
}
