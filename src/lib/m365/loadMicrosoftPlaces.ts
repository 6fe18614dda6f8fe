import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_CONNECTIONS, type LoadKey } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { m365 } from './area.ts';
import { filesTexts } from './filesTexts.ts';
import { readSites } from './knownSites.ts';

interface Load {
  fetch: typeof globalThis.fetch;
  depends: (...keys: LoadKey[]) => void;
}

/** What all pages of OneDrive and SharePoint share. */
export async function loadMicrosoftPlaces({ fetch, depends }: Load): Promise<void> {
  depends(DEP_CONNECTIONS);
  void renewSites(fetch);
  await bringTexts(m365.texts, filesTexts);
}

/** The sidebar and the pages of the sites show them when they come. */
async function renewSites(fetch: typeof globalThis.fetch): Promise<void> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (bridge) await readSites(bridge);
}
