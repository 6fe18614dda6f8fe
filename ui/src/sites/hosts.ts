import { leavesTheProduct } from '../links/outward.ts';

/** The host that an address names, without "www"; an address without one comes back as it is. */
export function hostOf(address: string): string {
  return withoutWww(parsed(address)?.hostname ?? '') || address;
}

/** An address as it is shown: without its scheme and without a slash at the end of its path. */
export function displayAddress(address: string): string {
  const url = parsed(address);
  if (!url) return address;
  return withoutWww(url.host) + url.pathname.replace(/\/$/, '') + url.search + url.hash;
}

/** The path of a site icon that the product serves itself; nothing else may be loaded. */
export function safeIconPath(path: string | undefined): string | undefined {
  return path?.startsWith('/') && !leavesTheProduct(path) ? path : undefined;
}

const withoutWww = (host: string) => host.replace(/^www\./, '');

function parsed(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
}
