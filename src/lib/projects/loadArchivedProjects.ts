import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_PROJECTS } from '#lib/core/loadKeys.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';
import { projectRow, type ProjectRow } from './projectRow.ts';

const ARCHIVED_PAGE = 50;
const MOST_ARCHIVED = 1000;

export interface ArchivedProject extends ProjectRow {
  /** Epoch milliseconds. */
  archivedAt: number | null;
}

export interface ArchivedProjectsData {
  rows: ArchivedProject[];
  total: number;
  failed: boolean;
  zone: string;
}

export async function loadArchivedProjects({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<ArchivedProjectsData> {
  depends(DEP_PROJECTS);
  const wanted = pageEndOf(url, ARCHIVED_PAGE, MOST_ARCHIVED);
  await bridgeReady;
  const none = { rows: [], total: 0, failed: false, zone: loadZone() };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const { rows, last } = await gatherPages(
      async (limit, after) => {
        const page = await bridge.invoke('project:page', {
          limit,
          sort: 'name',
          archived: 'only',
          total: true,
          ...(after !== undefined && { after }),
        });
        const rows = page.projects.map((project) => ({
          ...projectRow(project),
          archivedAt: project.archivedAt,
        }));
        return { rows, next: page.next, total: page.total };
      },
      wanted,
      ARCHIVED_PAGE,
    );
    return { ...none, rows, total: last.total ?? rows.length };
  } catch (failure) {
    console.warn('[projects] the archive was not read', failure);
    return { ...none, failed: true };
  }
}
