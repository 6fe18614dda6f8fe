import { toast } from '@dovrane/ui';
import { translate } from '#lib/core/translate.svelte.ts';

/** What a tab that is gone had written, and nobody had stored, stands where it was written. */
export const tellWordsBack = (): void => void toast(translate('kept.back'));
