import type { SceneShape } from '@dovrane/engines/deck/scene.ts';

/** Chosen shapes that belong together: those of a group, and the cells of a table. */
export function unitsOf(shapes: readonly SceneShape[], chosen: readonly number[]): number[][] {
  const unitOf = (order: number) => {
    const { cell, groups } = shapes[order] ?? {};
    if (groups?.length) return `group ${groups[0]}`;
    return cell ? `table ${cell.table}` : `shape ${order}`;
  };
  return [...Map.groupBy(chosen, unitOf).values()];
}
