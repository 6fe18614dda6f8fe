import { leavesTheProduct } from '@dovrane/ui';

/** Where a click leads out of the product; undefined for one that stays, or that somebody has handled. */
export function outsideLinkOf(event: MouseEvent, current: URL): string | undefined {
  const { target, defaultPrevented } = event;
  if (defaultPrevented || !(target instanceof Element) || target.closest('dialog'))
    return undefined;
  const href = target.closest('a[href]')?.getAttribute('href');
  if (!href || !leavesTheProduct(href)) return undefined;
  return URL.parse(href, current)?.origin === current.origin ? undefined : href;
}
