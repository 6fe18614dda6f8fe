import type { Connectable, ConnectableContent } from '#lib/area/connectable.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { ConnectorRecord } from '#lib/bridge/wire/connectors.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';

/** A service where accounts can be connected. */
export type Offer = Pick<Connectable, 'provider' | 'labelKey'> & ConnectableContent;

export interface ConnectorsData {
  accounts: { offer: Offer; data: unknown }[];
  servers: SettledLoad<ConnectorRecord[]>;
}

export async function readConnectors(
  offers: readonly Offer[],
  bridge: RouteBridge,
  url: URL,
): Promise<ConnectorsData> {
  const reads = offers.map(async (offer) => ({ offer, data: await offer.read(bridge, url) }));
  const list = bridge.invoke('connector:list').then(({ items }) => items);
  const [servers, ...accounts] = await Promise.all([settleLoad(list), ...reads]);
  return { accounts, servers };
}
