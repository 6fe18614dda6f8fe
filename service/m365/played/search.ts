import { wordsOf } from '../../common/searchText.ts';
import { listOf, part } from '../../common/sqlPart.ts';
import type { Service } from '../../common/service.ts';
import type { Fault } from './fault.ts';
import type { Item } from './items.ts';
import { pageOfItems, type ItemPage, type Order } from './pages.ts';

/** The index learns of a name so much later. */
const LATE_MS = 30_000;
/** A search ends there, whatever else there is. */
const MOST_FOUND = 500;
const PAGE = 25;
const LATEST_FIRST: Order = { column: 'modified_at', descending: true };

interface Wanted {
  driveIds: readonly string[];
  text: string;
  token: string | undefined;
}

/** The latest first. */
export function searchItems(service: Service, { driveIds, text, token }: Wanted): ItemPage | Fault {
  const where = part`drive_id IN (${listOf(driveIds)}) AND parent_id IS NOT NULL`;
  const keeps = matchOf(service, text);
  return pageOfItems(service, {
    from: token ?? LATEST_FIRST,
    size: PAGE,
    most: MOST_FOUND,
    where,
    keeps,
  });
}

/** Each word begins a word of the name, as the index knows it. */
export function matchOf(service: Service, text: string): (item: Item) => boolean {
  const wanted = wordsOf(text);
  const indexedBefore = service.clock.now() - LATE_MS;
  return ({ name, namedAt, formerName }) => {
    const known = wordsOf((namedAt <= indexedBefore ? name : formerName) ?? '');
    return wanted.length > 0 && wanted.every((word) => known.some((one) => one.startsWith(word)));
  };
}
