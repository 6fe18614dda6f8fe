import { dynamicText, hasTranslation, t } from '#lib/core/translate.svelte.ts';
import type { PageError } from './pageError.ts';
import { wayBackOf } from './wayBack.ts';

/** What the error page shows; read in the component, so that it follows the language. */
export function errorPageOf(status: number, error: PageError | null, threadId: string | undefined) {
  const { titleKey, messageKey, message = '', retryAfterSeconds, way } = error ?? {};
  const missing = status === 404;
  const seconds = Math.max(0, retryAfterSeconds ?? 0);
  const { href, labelKey } = wayBackOf(way, threadId);
  return {
    missing,
    retryable: status === 503 || status === 429,
    title:
      titleKey && hasTranslation(titleKey)
        ? dynamicText(titleKey)
        : t(missing ? 'errorPage.missingTitle' : 'errorPage.brokenTitle'),
    body:
      messageKey && hasTranslation(messageKey)
        ? dynamicText(messageKey, seconds > 0 ? { seconds } : {})
        : t(missing ? 'errorPage.missingBody' : 'errorPage.brokenBody'),
    /** A technical line, for an error that has no words of its own. */
    detail: missing || titleKey || messageKey ? '' : message,
    back: { href, label: t(labelKey) },
  };
}
