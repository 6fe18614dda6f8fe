export interface LinkRun {
  /** Places in the text, the end behind the last letter. */
  start: number;
  end: number;
  href: string;
}

/** What a person may link to. */
export function isAllowedLinkHref(text: string): boolean {
  const address = text.trim();
  return URL.canParse(address) && /^(?:https|mailto):$/.test(new URL(address).protocol);
}

const INNER = '[^\\s<>"«»]';
const HOST = '(?:[\\p{L}\\d-]+\\.)+\\p{L}{2,}';
const ADDRESS = new RegExp(
  `(?:https://|mailto:|www\\.)${INNER}+|[\\p{L}\\d_.+-]+@${HOST}|${HOST}/${INNER}*`,
  'giu',
);

/** Addresses in plain text, each with what it leads to. */
export function findLinks(text: string): LinkRun[] {
  return [...text.matchAll(ADDRESS)].flatMap(({ 0: found, index: start }) => {
    if (/[\p{L}\d_/:@.-]$/u.test(text.slice(0, start))) return [];
    const address = withoutPunctuation(found);
    return [{ start, end: start + address.length, href: targetOf(address) }];
  });
}

/** What ends a sentence, and brackets that opened before it, are not part of an address. */
function withoutPunctuation(address: string): string {
  const count = (sign: string) => address.split(sign).length - 1;
  const last = address.at(-1) ?? '';
  const isOutside =
    ".,;:!?…'’".includes(last) ||
    (last === ')' && count('(') < count(')')) ||
    (last === ']' && count('[') < count(']'));
  return last !== '' && isOutside ? withoutPunctuation(address.slice(0, -1)) : address;
}

function targetOf(address: string): string {
  if (/^(?:https:\/\/|mailto:)/i.test(address)) return address;
  const [host = ''] = address.split('/');
  return host.includes('@') ? `mailto:${address}` : `https://${address}`;
}
