import { isWeb } from '#lib/core/platform.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import { typedInvoke, type Bridge } from '../access/bridge.ts';
import { getBridge, hasBridge } from '../access/getBridge.ts';
import { loadRoutes } from '../access/routes.ts';

/** A bridge for a page load: it answers channels of the service, and has nothing else. */
export type RouteBridge = Pick<Bridge, 'invoke'>;

/** The bridge that a page load uses; null where there is none, and the load gives an empty page. */
export function loadBridge(
  fetch: typeof globalThis.fetch,
  zone?: string | null,
): RouteBridge | null {
  // Pages rendered by a server need the fetch that carries the person's request along.
  if (isWeb) return createRouteBridge(fetch, zone);
  return hasBridge() ? getBridge() : null;
}

export function createRouteBridge(
  fetch: typeof globalThis.fetch,
  zone: string | null = null,
): RouteBridge {
  const client = new WebApiClient(() => '', createTokenStore(), fetch);
  const context = { zone: () => zone };
  return {
    invoke: typedInvoke(async (channel, payload) => {
      const { invokeRoute } = await loadRoutes();
      return invokeRoute(client, context, channel, payload);
    }),
  };
}
