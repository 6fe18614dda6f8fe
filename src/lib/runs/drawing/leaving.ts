import { leavesTheProduct, type LeaveLabels } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';

/** Where a click leads out of the product; undefined for one that stays, or that somebody has handled. */
export function outsideLinkOf(event: MouseEvent, current: URL): string | undefined {
  const { target, defaultPrevented } = event;
  if (defaultPrevented || !(target instanceof Element) || target.closest('dialog'))
    return undefined;
  const href = target.closest('a[href]')?.getAttribute('href');
  if (!href || !leavesTheProduct(href)) return undefined;
  return URL.parse(href, current)?.origin === current.origin ? undefined : href;
}

/** Asks before a link leads out of the product. */
export function leaveLabels(): LeaveLabels {
  return {
    title: t('chat.webCrawl.leaveTitle'),
    body: t('chat.webCrawl.leaveBody'),
    go: t('chat.webCrawl.leaveGo'),
    stay: t('chat.webCrawl.leaveStay'),
    closeLabel: t('common.close'),
  };
}
