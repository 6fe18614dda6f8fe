import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_PROJECTS } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { threads } from '#lib/threads/area.ts';
import { projects } from './area.ts';
import {
  columnSearchFromUrl,
  EMPTY_COLUMN,
  readProjectColumn,
  type ProjectColumn,
} from './column/readProjectColumn.ts';

export interface ProjectsLayoutData {
  column: ProjectColumn;
  columnSearch: string;
  columnFailed: boolean;
}

/** The column beside every page of projects. */
export async function loadProjectsLayout({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<ProjectsLayoutData> {
  depends(DEP_PROJECTS);
  const columnSearch = columnSearchFromUrl(url);
  await bridgeReady;
  const [column] = await Promise.all([
    readColumn(fetch, columnSearch),
    bringTexts(projects.texts, threads.texts),
  ]);
  return { column: column ?? EMPTY_COLUMN, columnSearch, columnFailed: column === null };
}

/** Null when it cannot be read. */
async function readColumn(
  fetch: typeof globalThis.fetch,
  search: string,
): Promise<ProjectColumn | null> {
  const bridge = loadBridge(fetch);
  if (!bridge) return EMPTY_COLUMN;
  try {
    return await readProjectColumn(bridge, search, null);
  } catch (failure) {
    console.warn('[projects] the column was not read', failure);
    return null;
  }
}
