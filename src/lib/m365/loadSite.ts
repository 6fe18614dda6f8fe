import { failureReason } from '#lib/bridge/failures/failure.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { readLibraries } from './knownLibraries.ts';
import type { M365SiteLibrary } from './records.ts';

export interface SiteData {
  siteId: string;
  /** Null when they could not be read, for a reason that the other side may have given. */
  libraries: readonly M365SiteLibrary[] | null;
  reason?: string | undefined;
}

export async function loadSite(siteId: string, fetch: typeof globalThis.fetch): Promise<SiteData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { siteId, libraries: null };
  try {
    return { siteId, libraries: await readLibraries(bridge, siteId) };
  } catch (failure) {
    return { siteId, libraries: null, reason: failureReason(failure) };
  }
}
