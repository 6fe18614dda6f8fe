import * as v from 'valibot';
import type { M365Site, M365SiteLibrary, sitesFoundSchema } from '#lib/m365/channels.ts';
import { pathPart, readGraph } from './callGraph.ts';
import type { Connector } from './connector.ts';
import { readCursor, writeCursor } from './cursors.ts';
import { graphItemSchema, readItem, type WireDriveItem } from './graphItem.ts';
import { generalReason, refusedFor, type Refused } from './refusals.ts';

const siteSchema = v.object({ id: v.string(), displayName: v.string(), webUrl: v.string() });
const sitesSchema = v.object({
  value: v.array(siteSchema),
  '@odata.nextLink': v.optional(v.string()),
});

interface Sites {
  ok: true;
  sites: v.InferOutput<typeof siteSchema>[];
  next: string | null;
}

/** The sites that the person reaches, a few at a time. */
export async function listSites(
  connector: Connector,
  accountId: string,
  after?: string,
): Promise<Sites | Refused> {
  const cursor = after === undefined ? { next: '/sites?search=*' } : readCursor(connector, after);
  if (!cursor) return refusedFor('cursor_gone');
  const answer = await readGraph(connector, accountId, { path: cursor.next }, sitesSchema);
  if (!answer.ok) return answer;
  const { value: sites, '@odata.nextLink': next } = answer.read;
  return { ok: true, sites, next: next === undefined ? null : writeCursor({ next, seen: 0 }) };
}

export const wireSite = ({ id, displayName }: Sites['sites'][number]): M365Site => ({
  siteId: id,
  name: displayName,
});

const librariesSchema = v.object({
  value: v.array(
    v.object({ id: v.string(), name: v.string(), description: v.optional(v.string()) }),
  ),
});

export async function listLibraries(
  connector: Connector,
  accountId: string,
  siteId: string,
): Promise<{ ok: true; items: M365SiteLibrary[] } | Refused> {
  const path = `/sites/${pathPart(siteId)}/drives`;
  const answer = await readGraph(connector, accountId, { path }, librariesSchema);
  if (!answer.ok) return answer;
  const items = answer.read.value.map(({ id: driveId, name, description }) => ({
    driveId,
    name,
    description,
  }));
  return { ok: true, items };
}

const hitsSchema = v.object({
  value: v.tuple([
    v.object({
      hitsContainers: v.tuple([
        v.object({
          total: v.fallback(v.number(), 0),
          moreResultsAvailable: v.fallback(v.boolean(), false),
          hits: v.optional(v.array(v.object({ resource: graphItemSchema })), []),
        }),
      ]),
    }),
  ]),
});

const PAGE = 25;

interface Found {
  ok: true;
  items: WireDriveItem[];
  total: number;
  /** How many to pass over next; null at the end. */
  next: string | null;
}

/** What lies below the address of a site and has all of the words. */
export async function searchSite(
  connector: Connector,
  accountId: string,
  { webUrl }: Pick<Sites['sites'][number], 'webUrl'>,
  { q, after }: { q: string; after?: string | undefined },
): Promise<Found | Refused> {
  const from = Number(after ?? 0);
  if (!Number.isSafeInteger(from) || from < 0) return refusedFor('cursor_gone');
  // In quotes no word means anything to the search but itself.
  const words = q.replaceAll(/["*]/g, ' ').trim().split(/\s+/);
  const queryString = `${words.map((word) => `"${word}*"`).join(' ')} path:"${webUrl}"`;
  const request = { entityTypes: ['driveItem'], query: { queryString }, from, size: PAGE };
  const call = { method: 'POST', path: '/search/query', json: { requests: [request] } } as const;
  const answer = await readGraph(connector, accountId, call, hitsSchema);
  if (!answer.ok) return answer;
  const { hits, total, moreResultsAvailable } = answer.read.value[0].hitsContainers[0];
  return {
    ok: true,
    items: hits.map(({ resource }) => readItem(resource, '')),
    total,
    next: moreResultsAvailable ? String(from + PAGE) : null,
  };
}

export async function siteAt(
  connector: Connector,
  accountId: string,
  siteId: string,
): Promise<{ ok: true; site: Sites['sites'][number] } | Refused> {
  const path = `/sites/${pathPart(siteId)}`;
  const answer = await readGraph(connector, accountId, { path }, siteSchema);
  return answer.ok ? { ok: true, site: answer.read } : answer;
}

type WireFound = v.InferInput<typeof sitesFoundSchema>;

/** Searches a few sites at the same time. Each answers for itself. */
export async function searchSites(
  connector: Connector,
  accountId: string,
  { q, after }: { q: string; after?: string | undefined },
): Promise<({ ok: true } & WireFound) | Refused> {
  const listed = await listSites(connector, accountId, after);
  if (!listed.ok) return listed;
  const sites = await Promise.all(
    listed.sites.map(async (site): Promise<WireFound['sites'][number]> => {
      const found = await searchSite(connector, accountId, site, { q });
      if (!found.ok) return { site: wireSite(site), result: refusedIn(found) };
      const { items, total, next } = found;
      return { site: wireSite(site), result: { state: 'found', items, total, next } };
    }),
  );
  return { ok: true, sites, next: listed.next };
}

function refusedIn(refused: Refused) {
  const { retryAfterSeconds = null } = refused;
  return { state: 'refused', reason: generalReason(refused), retryAfterSeconds } as const;
}
