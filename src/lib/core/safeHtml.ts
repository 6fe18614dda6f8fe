import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => ESCAPES[sign] ?? '');
export const escapeAttr = (text: string) => escapeHtml(text).replaceAll('`', '&#96;');

const LOCAL_PATH = /^\/(?![/\\])[\w\-.~!$&'()*+,;=:@%/?#]*$/;

/** Whether an address leads to another page of the product. */
export const isLocalPath = (address: string) => LOCAL_PATH.test(address.trim());

/** An address as the attribute of a link in markup; "#" for one that must not be followed. */
export function safeHref(address: string): string {
  const written = safeAddress(address);
  if (written === null) return '#';
  if (isLocalPath(written) || written.startsWith('mailto:')) return escapeAttr(written);
  return /^https?:/i.test(written) && URL.canParse(written)
    ? escapeAttr(new URL(written).href)
    : '#';
}
