import type { ReportLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';

/** The words of every text in a feed. */
export function proseLabels(): ReportLabels['prose'] {
  return {
    copy: t('chat.copyCode'),
    copied: t('common.copied'),
    copyCsv: t('chat.copyCsv'),
    code: t('chat.code'),
    table: t('chat.table'),
  };
}
