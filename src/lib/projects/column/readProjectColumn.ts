import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { projectRow, type ProjectRow } from '../projectRow.ts';

/** How many projects the column reads at a time. */
export const PROJECT_COLUMN_LIMIT = 50;

/** The member of the address that the column's search stands in. */
export const COLUMN_SEARCH_KEY = 'find';

export interface ProjectColumn {
  rows: ProjectRow[];
  /** The cursor of the next page. */
  next: string | null;
  /** How many projects are archived; null when that is not known. */
  archived: number | null;
}

export const EMPTY_COLUMN: ProjectColumn = { rows: [], next: null, archived: null };

export function columnSearchFromUrl({ searchParams }: URL): string {
  return searchParams.get(COLUMN_SEARCH_KEY)?.trim() ?? '';
}

/** Rejects when the projects cannot be read. */
export async function readProjectColumn(
  bridge: RouteBridge,
  search: string,
  cursor: string | null,
): Promise<ProjectColumn> {
  const { projects, next, counts } = await bridge.invoke('project:page', {
    q: search,
    limit: PROJECT_COLUMN_LIMIT,
    total: true,
    ...(cursor !== null && { after: cursor }),
  });
  return { rows: projects.map(projectRow), next, archived: counts?.archived ?? null };
}
