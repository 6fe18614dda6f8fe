import { withQuery } from './address.ts';

export const sitesHref = () => '/sites';

/** The tabs of a site, in order. */
export const SITE_PARTS = [
  'overview',
  'analytics',
  'domains',
  'data',
  'versions',
  'settings',
] as const;
export type SitePart = (typeof SITE_PARTS)[number];

/** One tab of a site; a thread from which it was opened is carried along for the way back. */
export function sitePartHref(siteId: string, part: SitePart, threadId?: string | null): string {
  const site = `/sites/${encodeURIComponent(siteId)}`;
  return withQuery(part === 'overview' ? site : `${site}/${part}`, { fil: threadId });
}

export function sitePartOfPath(path: string, siteId: string): SitePart | null {
  const site = sitePartHref(siteId, 'overview');
  if (path !== site && !path.startsWith(`${site}/`)) return null;
  const segment = path.slice(site.length + 1).split('/', 1)[0];
  return segment ? (SITE_PARTS.find((part) => part === segment) ?? null) : 'overview';
}

/** Stands in a thread's address when its live preview has to read the thread's sites again. */
export const FRESH_SITES_MARKER = { name: 'sites', value: 'fresh' } as const;
