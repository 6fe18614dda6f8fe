import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { SecretRecord } from '#lib/bridge/wire/secrets.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { personSecretStore } from '../secretStores.ts';
import { vaultQueryOf, type VaultQuery } from './vaultQuery.ts';

const ROWS_SHOWN = 50;
const MOST_SHOWN = 2000;
/** The service gives no more at a time. */
const LARGEST_PAGE = 100;

export interface VaultData {
  query: VaultQuery;
  read: SettledLoad<{ rows: readonly SecretRecord[]; total: number }>;
  /** The secret whose value the address asks to replace, when there is one of that name. */
  replacing: SecretRecord | null;
}

export async function readVault(bridge: RouteBridge, url: URL): Promise<VaultData> {
  const query = vaultQueryOf(url);
  const wanted = pageEndOf(url, ROWS_SHOWN, MOST_SHOWN);
  const name = url.searchParams.get('replace');
  const [read, replacing] = await Promise.all([
    settleLoad(readRows(bridge, query, wanted)),
    name === null ? null : personSecretStore(bridge).read(name),
  ]);
  return { query, read, replacing };
}

async function readRows(bridge: RouteBridge, query: VaultQuery, wanted: number) {
  const { rows, last } = await gatherPages(
    async (limit, cursor = '0') => {
      const start = Number(cursor);
      const { items, total } = await bridge.invoke('secret:list', { ...query, start, limit });
      const end = start + items.length;
      return { rows: items, total, next: items.length > 0 && end < total ? String(end) : null };
    },
    wanted,
    LARGEST_PAGE,
  );
  return { rows, total: last.total };
}
