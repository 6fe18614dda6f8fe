import type { QuoteTexts } from '#lib/bridge/wire/mailReplies.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { mailDate } from '../mailDate.ts';

/** The words around the answered mail, in the language of whoever writes. */
export const quoteTexts = (): QuoteTexts => ({
  when: mailDate,
  wrote: (who, when) =>
    when ? translate('compose.wrote', { who, when }) : translate('compose.wroteOnce', { who }),
  forwarded: translate('compose.forwarded'),
});
