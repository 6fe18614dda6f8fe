import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { DriveItem } from './records.ts';

/** Has a file that opens where it lies stand among those that the person used last. */
export async function reportOpenedElsewhere(
  { itemId: id, name: title }: Pick<DriveItem, 'itemId' | 'name'>,
  site: { siteId: string; name: string | null } | null,
): Promise<void> {
  const siteName = site?.name;
  if (site && !siteName) return;
  try {
    await bridgeReady;
    await getBridge().invoke('library:openedElsewhere', {
      source: site ? 'sharepoint' : 'onedrive',
      id,
      title,
      mimeType: null,
      site: site && siteName ? { id: site.siteId, name: siteName } : null,
    });
  } catch {
    // The file is open; nobody misses more than a line in a list.
  }
}
