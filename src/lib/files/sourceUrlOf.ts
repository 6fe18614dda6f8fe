import { webAddress } from './imageSource.ts';

/** At the start, or under a first line that is no part of it. */
const MATTER = /^\s*(?:\S[^\n]*\n)?---[ \t]*\r?\n([^]*?)(?<=\n)---[ \t]*(?:\r?\n|$)/;
const KEYS = ['source_url', 'source', 'url', 'og_url'];

/** The web page that a text in markdown was taken from, as its beginning names it. */
export function sourceUrlOf(markdown: string): string | null {
  const text = markdown.replace(/^\uFEFF/, '').slice(0, 4096);
  const named = /^\s*(?:source|url):[ \t]+(\S.*)/i.exec(text)?.[1];
  const address = named === undefined ? undefined : webAddress(named.trim());
  if (address !== undefined) return address;

  const matter = MATTER.exec(text)?.[1] ?? '';
  const values = new Map<string, string>();
  for (const [, name = '', value = ''] of matter.matchAll(
    /^([a-z_]+)[ \t]*:[ \t]*(.*?)[ \t]*\r?$/gim,
  )) {
    values.set(name.toLowerCase(), unquoted(value));
  }
  return KEYS.map((key) => webAddress(values.get(key) ?? '')).find((found) => found) ?? null;
}

function unquoted(value: string): string {
  if (/^'.*'$/.test(value)) return value.slice(1, -1);
  if (!/^".*"$/.test(value)) return value;
  try {
    return String(JSON.parse(value));
  } catch {
    return value.slice(1, -1);
  }
}
