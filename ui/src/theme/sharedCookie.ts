declare const __BUILD_SETTINGS__: { webDomain?: string };

/** The domain under which all pages of the product share their cookies; a build setting. */
const PRODUCT_DOMAIN =
  typeof __BUILD_SETTINGS__ === 'undefined' ? '' : (__BUILD_SETTINGS__.webDomain ?? '');

const A_YEAR = 31_536_000;

/** The product's own domain when `host` is that domain or stands under it. */
export function sharedCookieDomain(host: string, domain = PRODUCT_DOMAIN): string | undefined {
  const shared = domain !== '' && (host === domain || host.endsWith(`.${domain}`));
  return shared ? domain : undefined;
}

/** Writes a cookie that every page of the product's domain reads; an empty value deletes it. */
export function writeSharedCookie(name: string, value: string): void {
  document.cookie = sharedCookie(name, value, sharedCookieDomain(location.hostname));
}

export function sharedCookie(name: string, value: string, domain?: string): string {
  const reach = domain ? `; Domain=${domain}; Secure` : '';
  return `${name}=${value}; Path=/; SameSite=Lax${reach}; Max-Age=${value ? A_YEAR : 0}`;
}
