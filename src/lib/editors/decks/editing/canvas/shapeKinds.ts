import { idsOf } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import type { Place, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';

export type PlacedShape = SceneShape & Place;

/** All but text that flows below another one. */
export const isPlaced = (shape: SceneShape | undefined): shape is PlacedShape =>
  shape?.x !== undefined && shape.y !== undefined && shape.w !== undefined && shape.h !== undefined;

export const isHidden = ({ hidden_ids = [] }: SlideScene, shape: SceneShape) =>
  idsOf(shape).some((id) => hidden_ids.includes(id));

/** From one corner straight to the other, with nothing within. */
export const isLine = ({ geom }: SceneShape) => geom === 'line' || geom === 'straightConnector1';

/** What is moved, copied and deleted as one: a table, or a group by the outermost of those around it. */
export function wholeOf(shapes: readonly SceneShape[], shape: number): number[] {
  const own = shapes[shape];
  const table = own?.cell?.table;
  const group = own?.groups?.[0];
  if (table === undefined && group === undefined) return [shape];
  return shapes.flatMap((other, order) => {
    const isSame = group === undefined ? other.cell?.table === table : other.groups?.[0] === group;
    return isSame ? order : [];
  });
}

/** The shapes that are picked together: those of a group. A cell is picked by itself. */
export const groupOf = (shapes: readonly SceneShape[], shape: number): number[] =>
  shapes[shape]?.groups?.length ? wholeOf(shapes, shape) : [shape];

/** One cell stands for its table. The last shapes come first, so that the numbers of the others stay right. */
export function oncePerTable(shapes: readonly SceneShape[], chosen: readonly number[]): number[] {
  const tables = new Set<number>();
  const kept = chosen.filter((shape) => {
    const table = shapes[shape]?.cell?.table;
    if (table === undefined) return true;
    const isNew = !tables.has(table);
    tables.add(table);
    return isNew;
  });
  return kept.toSorted((one, other) => other - one);
}
