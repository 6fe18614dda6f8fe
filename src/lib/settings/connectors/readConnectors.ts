import type { ConnectableContent } from '#lib/area/connectable.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';

/** A service where accounts can be connected. */
export interface Offer extends ConnectableContent {
  provider: string;
}

export interface ConnectorsData {
  accounts: { offer: Offer; data: unknown }[];
}

export async function readConnectors(
  offers: readonly Offer[],
  bridge: RouteBridge,
  url: URL,
): Promise<ConnectorsData> {
  const reads = offers.map(async (offer) => ({ offer, data: await offer.read(bridge, url) }));
  return { accounts: await Promise.all(reads) };
}
