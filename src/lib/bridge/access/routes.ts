import { createTokenStore } from '../api/tokenStore.ts';

type Routes = typeof import('../channels/invokeRoute.ts');

let routes: Promise<Routes> | undefined;

/**
 * The route table and what carries it out: one unit, fetched once and shared by every bridge. It is
 * kept, as importing it anew takes longer than a page that is being left has for its last requests.
 */
export function loadRoutes(): Promise<Routes> {
  routes ??= import('../channels/invokeRoute.ts').catch((failure: unknown) => {
    routes = undefined;
    throw failure;
  });
  return routes;
}

/**
 * Fetches the route table before anybody asks for it, once the page has nothing better to do. A
 * person who has yet to sign in needs none of it.
 */
export function prefetchRoutes(): void {
  if (typeof document === 'undefined' || !createTokenStore().isSignedIn()) return;
  if (document.readyState === 'complete') whenIdle(fetchAhead);
  else window.addEventListener('load', () => whenIdle(fetchAhead), { once: true });
}

function whenIdle(act: () => void): void {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(act);
  else setTimeout(act, 1);
}

function fetchAhead(): void {
  // Failing here costs nothing: the first call fetches it again.
  loadRoutes().catch(() => {});
}
