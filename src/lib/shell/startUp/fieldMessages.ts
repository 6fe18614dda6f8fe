import type { FieldMessages } from '@dovrane/ui/fields/messages.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** What fields say of a value that does not do, in the language in use. */
export function fieldMessagesOf(): FieldMessages {
  return {
    required: t('fieldMessages.required'),
    choose: t('fieldMessages.choose'),
    number: t('fieldMessages.number'),
    email: t('fieldMessages.email'),
    url: t('fieldMessages.url'),
    pattern: t('fieldMessages.pattern'),
    // The field itself fills in its bounds, in single braces.
    tooShort: t('fieldMessages.tooShort'),
    tooLong: t('fieldMessages.tooLong'),
    min: t('fieldMessages.min'),
    max: t('fieldMessages.max'),
    step: t('fieldMessages.step'),
  };
}
