import type { SecretOrder } from '#lib/bridge/wire/secrets.ts';
import { settingsQueryHref, type PageAddress } from '../settingsQueryHref.ts';

/** What the address asks of the list. */
export interface VaultQuery {
  q: string;
  sort: SecretOrder;
}

const COLUMNS = ['name', 'updatedAt', 'lastUsedAt'] as const;

export function vaultQueryOf({ searchParams }: URL): VaultQuery {
  const column = COLUMNS.find((known) => known === searchParams.get('sort')) ?? 'name';
  const order = searchParams.get('order') ?? (column === 'name' ? 'asc' : 'desc');
  return {
    q: searchParams.get('q')?.trim().slice(0, 200) ?? '',
    sort: order === 'desc' ? `-${column}` : column,
  };
}

/** The same list with a dialog over it, or with none. */
export function dialogHref(
  address: PageAddress,
  dialog: { new?: ''; replace?: string; revoke?: string } = {},
): string {
  return settingsQueryHref(address, { new: null, replace: null, revoke: null, ...dialog });
}
