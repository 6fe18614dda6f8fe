import { toast } from '@dovrane/ui';
import { translate } from '#lib/core/translate.svelte.ts';

/** What a tab that is gone had written, and nobody had stored, stands where it was written. */
export const tellWordsBack = (): void => void toast(translate('kept.back'));

/** The same, once it is a document of its own, since the person may no longer write there. */
export const tellWordsApart = (open: () => void): void =>
  void toast(
    translate('kept.apart'),
    'warn',
    { label: translate('common.open'), run: open },
    { sticky: true },
  );
