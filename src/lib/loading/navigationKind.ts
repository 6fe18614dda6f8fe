import { isBesideColumnPair } from '#lib/core/routes/besideColumn.ts';
import { threadHref, threadIdOf } from '#lib/core/routes/threads.ts';

/** A page as the router names it: the current one, or the one that it is going to. */
interface PlaceOfPage {
  url: Pick<URL, 'pathname'>;
  route: { id: string | null };
}

/** What changes on the way to another page: only the area beside a column that stays, or all of it. */
export type NavigationKind = 'beside-column' | 'centre';

/** Null when the page stays, as it does between two addresses of one thread. */
export function navigationKind(
  current: PlaceOfPage,
  target: PlaceOfPage | null | undefined,
): NavigationKind | null {
  if (!target || pageKey(target.url) === pageKey(current.url)) return null;
  return isBesideColumnPair(current.route.id, target.route.id) ? 'beside-column' : 'centre';
}

function pageKey(address: PlaceOfPage['url']): string {
  const threadId = threadIdOf(address);
  return threadId === null ? address.pathname : threadHref(threadId);
}
