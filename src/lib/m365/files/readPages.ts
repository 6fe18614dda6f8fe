import type { Bridge } from '#lib/bridge/access/bridge.ts';
import type { M365ListingAnswer, MicrosoftListingAsk } from '../records.ts';
import type { SiteLibrary } from './listingAsk.ts';

/** A filter can leave a page without a row: so many of them are passed over at a time. */
const MOST_EMPTY = 5;

export type ReadPage = (after: string | null) => Promise<M365ListingAnswer>;

/** Reads one page of what an address asks for. */
export function pageReader(
  bridge: Pick<Bridge, 'invoke'>,
  ask: MicrosoftListingAsk,
  library: SiteLibrary | null,
): ReadPage {
  return async (after) => {
    const page = { ...ask, ...(after !== null && { after }) };
    try {
      return await (library
        ? bridge.invoke('m365:driveItems', { ...page, driveId: library.driveId })
        : bridge.invoke('m365:files', page));
    } catch {
      // Refusals are answers: nobody was asked.
      return { ok: false, reason: 'unavailable', retryAfterSeconds: null };
    }
  };
}

/** So many pages, one after the other, as if they were one. */
export async function readPages(
  read: ReadPage,
  after: string | null,
  wanted = 1,
): Promise<M365ListingAnswer> {
  const items = [];
  let cursor = after;
  for (let [filled, asked] = [0, 1]; ; asked += 1) {
    const answer = await read(cursor);
    if (!answer.ok) return answer;
    items.push(...answer.data.items);
    if (answer.data.items.length > 0) filled += 1;
    cursor = answer.data.next;
    if (cursor === null || filled >= wanted || asked >= wanted + MOST_EMPTY) {
      return { ok: true, data: { ...answer.data, items } };
    }
  }
}
