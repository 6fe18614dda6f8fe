import type { FoundElsewhere, FoundPlace } from '#lib/area/librarySource.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { M365Listing } from '../records.ts';
import { foundFile } from './foundFile.ts';
import { refusalOf } from './refusedPlace.ts';

const KEY = 'onedrive';

/** In the person's OneDrive, and in what others share with them there. */
export async function searchOneDrive(bridge: RouteBridge, q: string): Promise<FoundElsewhere> {
  const answer = await bridge.invoke('m365:files', { q });
  if (answer.ok) return { places: [placeOf(answer.data, bridge, q)] };
  const { reason } = answer;
  const place = { key: KEY, files: [], refusal: refusalOf(reason) };
  return { places: [place], unused: reason === 'not_connected' };
}

function placeOf(
  { items, driveId, next }: M365Listing,
  bridge: RouteBridge,
  q: string,
): FoundPlace {
  const files = items.flatMap((item) => foundFile(item, { site: null, driveId }));
  if (next === null) return { key: KEY, files };
  return {
    key: KEY,
    files,
    async next() {
      const more = await bridge.invoke('m365:files', { q, after: next });
      if (!more.ok) throw new Error(more.reason);
      return placeOf(more.data, bridge, q);
    },
  };
}
