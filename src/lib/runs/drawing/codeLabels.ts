import type { CodeLabels, DiffLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';

/** The words of every block of code in a feed. */
export function codeLabels(): CodeLabels {
  return {
    copy: t('opCards.copy'),
    copied: t('opCards.copied'),
    more: (n) => t('opCards.moreLines', { n }),
    less: t('opCards.lessLines'),
  };
}

/** The words of a change to a file. */
export function diffLabels(): DiffLabels {
  return {
    before: t('opCards.diffBefore'),
    after: t('opCards.diffAfter'),
    gap: (n) => t('opCards.diffGap', { n }),
    more: (n) => t('opCards.moreLines', { n }),
    less: t('opCards.lessLines'),
  };
}
