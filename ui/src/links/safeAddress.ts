import { withoutControls } from './withoutControls.ts';

/**
 * The one check of addresses that come from agents, searches and records. It answers the address as
 * it was written, trimmed and without control characters, or null when it must not become a link:
 * only web pages, pages of the product and mail addresses may, and telephone numbers with `phone`.
 * Where people sign in and out, no such link leads.
 */
export function safeAddress(
  address: string | null | undefined,
  { phone = false }: { phone?: boolean | undefined } = {},
): string | null {
  const written = withHostMarked(withoutControls(address ?? '').trim());
  if (written === '') return null;
  const home = productOrigin();
  const url = parsed(written, home);
  if (!url || (url.origin === home && SIGNS_IN_OR_OUT.test(asRouted(url.pathname)))) return null;
  return SCHEMES.has(url.protocol) || (phone && url.protocol === 'tel:') ? written : null;
}

const SCHEMES = new Set(['http:', 'https:', 'mailto:']);
const SIGNS_IN_OR_OUT = /^\/+(auth|native)(\/|$)/;

/** Browsers go to the host of "https:host" too; with its slashes everybody sees that it names one. */
function withHostMarked(address: string): string {
  return /^https?:(?!\/\/)/i.test(address) ? (parsed(address)?.href ?? '') : address;
}

/** The path as a server reads it, for which "/%61uth" is "/auth". */
function asRouted(path: string): string {
  return path.replace(/%([2-7][\da-f])/gi, (_, code: string) =>
    String.fromCharCode(Number.parseInt(code, 16)),
  );
}

function parsed(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}

/**
 * From here "../" leads no further up, so what is checked holds on every page. Inside a phone's shell
 * the page may have a scheme of its own; its paths are safe all the same.
 */
function productOrigin(): string {
  const origin = globalThis.location?.origin ?? '';
  return /^https?:/.test(origin) ? origin : 'https://page.invalid';
}
