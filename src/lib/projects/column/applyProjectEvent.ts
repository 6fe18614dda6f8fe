import type { ProjectChange } from '#lib/bridge/access/bridgeEvents.ts';
import { projectRow, type ProjectRow } from '../projectRow.ts';

export const PROJECT_DELETED = 'project.deleted';

/** A list of active projects after a change. */
export function applyProjectEvent(
  rows: readonly ProjectRow[],
  { projectId, eventType, record }: ProjectChange,
): ProjectRow[] {
  const others = rows.filter(({ id }) => id !== projectId);
  if (eventType === PROJECT_DELETED) return others;
  if (!record) return [...rows];
  if (record.archived) return others;
  const changed = projectRow(record);
  const before = rows.find(({ id }) => id === projectId);
  if (before?.pinned === changed.pinned) {
    return rows.map((row) => (row === before ? changed : row));
  }
  // The first of its group: pinned ones stand above all others.
  const pinned = others.filter((row) => row.pinned);
  const rest = others.filter((row) => !row.pinned);
  return changed.pinned ? [changed, ...others] : [...pinned, changed, ...rest];
}
