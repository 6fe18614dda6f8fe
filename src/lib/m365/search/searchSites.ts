import type { FoundElsewhere, FoundPlace } from '#lib/area/librarySource.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { M365Site, SitesFound } from '../records.ts';
import { foundFile } from './foundFile.ts';
import { refusalOf } from './refusedPlace.ts';

/** In a few of the sites at a time; `next` goes on with others. */
export async function searchSites(
  bridge: RouteBridge,
  q: string,
  after?: string,
): Promise<FoundElsewhere> {
  try {
    const { sites, next } = await bridge.invoke('m365:sitesSearch', { q, ...(after && { after }) });
    return {
      places: sites.map((found) => placeOf(found, bridge, q)),
      next: next === null ? undefined : () => searchSites(bridge, q, next),
    };
  } catch (failure) {
    const reason = failureReason(failure);
    if (reason === undefined || after !== undefined) throw failure;
    const places = [{ key: 'sites', files: [], refusal: refusalOf(reason) }];
    return { places, unused: reason === 'not_connected' };
  }
}

function placeOf(
  { site, result }: SitesFound['sites'][number],
  bridge: RouteBridge,
  q: string,
): FoundPlace {
  const place = { key: site.siteId, name: site.name };
  if (result.state === 'refused') return { ...place, files: [], refusal: refusalOf(result.reason) };
  const files = result.items.flatMap((item) => foundFile(item, { site }));
  return { ...place, files, next: moreIn(site, bridge, q, result.next) };
}

/** More of what a site has, page by page. */
function moreIn(
  site: M365Site,
  bridge: RouteBridge,
  q: string,
  after: string | null,
): FoundPlace['next'] {
  if (after === null) return undefined;
  const { siteId, name } = site;
  return async () => {
    const { items, next } = await bridge.invoke('m365:siteSearch', { siteId, q, after });
    const files = items.flatMap((item) => foundFile(item, { site }));
    return { key: siteId, name, files, next: moreIn(site, bridge, q, next) };
  };
}
