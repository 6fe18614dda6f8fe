import { withoutControls } from './withoutControls.ts';

/**
 * The one check of addresses that come from agents, searches and records. It answers the address as
 * it was written, trimmed and without control characters, or null when it must not become a link:
 * only web pages, pages of the product and mail addresses may, and telephone numbers with `phone`.
 */
export function safeAddress(
  address: string | null | undefined,
  { phone = false }: { phone?: boolean | undefined } = {},
): string | null {
  const written = withoutControls(address ?? '').trim();
  if (written === '') return null;
  const scheme = schemeOf(written);
  return SCHEMES.has(scheme) || (phone && scheme === 'tel:') ? written : null;
}

const SCHEMES = new Set(['http:', 'https:', 'mailto:']);

/** The scheme to which the address leads from this page; empty when it leads nowhere. */
function schemeOf(address: string): string {
  try {
    return new URL(address, pageAddress()).protocol;
  } catch {
    return '';
  }
}

/** Inside a phone's shell the page may have a scheme of its own; its paths are safe all the same. */
function pageAddress(): string {
  const page = globalThis.location?.href ?? '';
  return /^https?:/.test(page) ? page : 'https://page.invalid/';
}
