import type { ReportLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';

/** The words around what can be copied out of a text. */
export function proseCopyLabels(): ReportLabels['prose'] {
  return {
    copy: t('chat.copyCode'),
    copied: t('common.copied'),
    copyCsv: t('chat.copyCsv'),
    code: t('chat.code'),
    table: t('chat.table'),
  };
}
