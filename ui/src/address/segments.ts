import type { IconSource } from '../glyphs/icon.ts';
import { hrefWith } from './query.ts';

export interface Segment {
  value: string;
  label: string;
  icon?: IconSource | undefined;
  /** The members of the query that the segment stands for, where one is not enough. */
  params?: Readonly<Record<string, string>> | undefined;
  count?: number | undefined;
  tone?: 'action' | 'attention' | 'neutral' | undefined;
}

/** The segment that the address asks for; the default one while it asks for none. */
export function currentSegment<Item extends Segment>(
  query: URLSearchParams,
  name: string,
  items: readonly Item[],
  fallback?: string,
): Item | undefined {
  const keys = keysInPlay(name, items);
  return (
    items.find((item) => {
      const params = paramsOf(item, name, items, fallback);
      return keys.every((key) => query.get(key) === (params[key] ?? null));
    }) ??
    items.find((item) => !item.params && item.value === query.get(name)) ??
    defaultOf(items, fallback)
  );
}

/** Where a segment leads: what the other segments have set goes, and so does `reset`. */
export function segmentHref(
  url: URL,
  name: string,
  items: readonly Segment[],
  item: Segment,
  reset: readonly string[] = [],
  fallback?: string,
): string {
  const params = paramsOf(item, name, items, fallback);
  const members = keysInPlay(name, items).map((key) => [key, params[key]] as const);
  return hrefWith(url, Object.fromEntries(members), reset);
}

function keysInPlay(name: string, items: readonly Segment[]): string[] {
  return [...new Set([name, ...items.flatMap(({ params }) => Object.keys(params ?? {}))])];
}

/** The default segment is spelled by the absence of all others. */
function paramsOf(
  item: Segment,
  name: string,
  items: readonly Segment[],
  fallback: string | undefined,
): Readonly<Record<string, string>> {
  if (item.params) return item.params;
  return item.value === defaultOf(items, fallback)?.value ? {} : { [name]: item.value };
}

function defaultOf<Item extends Segment>(items: readonly Item[], fallback: string | undefined) {
  return items.find(({ value }) => value === fallback) ?? items[0];
}
