import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';

const LARGEST_PAGE = 200;
const GROUPS_PAGE = 50;
export const GROUPS_MAX = 2000;

/** The first of a person's groups; without a number all of them. */
export async function listGroups(bridge: Pick<Bridge, 'invoke'>, wanted = Infinity) {
  const { rows: groups, last } = await gatherPages(
    async (limit, after) => {
      const page = await bridge.invoke('groups:list', {
        limit,
        ...(after !== undefined && { after }),
      });
      return { ...page, rows: page.groups };
    },
    wanted,
    LARGEST_PAGE,
  );
  return { groups, total: last.total, canCreate: last.canCreate };
}

/** How many the page shows, by its address. */
export const groupsWanted = (address: URL): number => pageEndOf(address, GROUPS_PAGE, GROUPS_MAX);
