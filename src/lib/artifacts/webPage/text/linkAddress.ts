import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

/** What somebody typed as the address of a link, as a link needs it; null when it leads nowhere. */
export function linkAddress(typed: string): string | null {
  const address = typed.trim();
  if (/\s/.test(address)) return null;
  if (/^[^/:@]+@[^/@]+\.[^/@]+$/.test(address)) return safeAddress(`mailto:${address}`);
  // As people write it: "www.garden.example/beans".
  const isHost = /^www\.|^[^/.:#?]+(\.[^/.:#?]+)*\.[a-z]{2,}(\/|$)/i.test(address);
  const isFile = /^[^/]+\.html?$/i.test(address);
  return safeAddress(isHost && !isFile ? `https://${address}` : address, { phone: true });
}
