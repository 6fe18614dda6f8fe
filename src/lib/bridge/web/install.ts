import { prefetchRoutes } from '../access/routes.ts';
import { setWebApiClient } from '../api/appClient.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import { pageZone } from '../loads/zone.ts';
import { createWebBridge } from './webBridge.ts';

/** Settles once the page has its bridge. Every page load awaits it before its first call. */
export const bridgeReady = installWebBridge();

/** Gives the page a bridge, unless a desktop shell has already put its own there. */
async function installWebBridge(): Promise<void> {
  if (typeof window === 'undefined') return;
  prefetchRoutes();
  if (window.dovrane) return;
  removeOldSecrets();
  const tokens = createTokenStore();
  const client = new WebApiClient(() => '', tokens);
  setWebApiClient(client);
  window.dovrane = createWebBridge(client, tokens, 0, pageZone);
}

/** Earlier versions kept secrets in the browser. */
function removeOldSecrets(): void {
  try {
    localStorage.removeItem('dovrane.web.secrets');
  } catch {
    // Where storage is refused, nothing was ever kept.
  }
}
