import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { parseM365ItemKey, type DriveItemRef } from '#lib/bridge/wire/m365ItemKey.ts';
import type { Query } from '../files/listingAsk.ts';
import {
  m365PermissionOf,
  maskVersionBy,
  type ListedVersion,
  type Permission,
} from '../m365Sharing.ts';

/** What is known of a file beside its row. Null is what could not be read. */
export interface M365ItemDetails extends DriveItemRef {
  permissions: readonly Permission[] | null;
  versions: readonly ListedVersion[] | null;
}

/** Reads what the address asks for; null when that is nothing. */
export async function loadM365Details(
  fetch: typeof globalThis.fetch,
  { searchParams }: { searchParams: Query },
): Promise<M365ItemDetails | null> {
  const item = parseM365ItemKey(searchParams.get('details'));
  if (!item) return null;
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return null;
  const [permissions, versions] = await Promise.allSettled([
    bridge.invoke('m365:permissions', item),
    bridge.invoke('m365:versions', item),
  ]);
  return {
    ...item,
    permissions:
      permissions.status === 'fulfilled' ? permissions.value.entries.map(m365PermissionOf) : null,
    versions: versions.status === 'fulfilled' ? versions.value.items.map(maskVersionBy) : null,
  };
}
