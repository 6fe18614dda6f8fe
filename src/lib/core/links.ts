import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

/** The path, query and fragment of an address on this origin; null for any other text. */
export function sameOriginPath(address: string, origin: string): string | null {
  // Browsers skip control characters, so what holds them may not lead where it seems to.
  const safe = /\p{Cc}/u.test(address) ? null : safeAddress(address);
  if (safe === null || !URL.canParse(safe, origin)) return null;
  const target = new URL(safe, origin);
  // Browsers read a path with two slashes in front as another host.
  if (target.origin !== origin || target.pathname.startsWith('//')) return null;
  return target.pathname + target.search + target.hash;
}
