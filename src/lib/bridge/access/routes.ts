import { whenIdle } from '#lib/core/whenIdle.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { fetchSharedRows } from '../channels/areaChannels.ts';
import { fetchedOnce } from '../channels/fetchedOnce.ts';

/**
 * What carries out the rows of channels, fetched once and shared by every bridge. It is kept, as
 * importing it anew takes longer than a page that is being left has for its last requests.
 */
export const loadRoutes = fetchedOnce(() => import('../channels/invokeRoute.ts'));

/**
 * Fetches it before anybody asks for it, together with the rows that areas share, once the page has
 * nothing better to do. A person who has yet to sign in needs none of it.
 */
export function prefetchRoutes(): void {
  if (typeof document === 'undefined' || !createTokenStore().isSignedIn()) return;
  if (document.readyState === 'complete') whenIdle(fetchAhead);
  else window.addEventListener('load', () => whenIdle(fetchAhead), { once: true });
}

function fetchAhead(): void {
  // Failing here costs nothing: the first call fetches it again.
  Promise.all([loadRoutes(), fetchSharedRows()]).catch(() => {});
}
