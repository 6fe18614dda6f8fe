import type { Place, SceneShape } from '../../scene.ts';
import { innerFrame } from '../looks/innerFrame.ts';
import { EDIT, keyAt, nodeAt, setProperty, tableOf, touching, type DeckWriter } from '../writer.ts';
import { groupsAround } from './placeInGroup.ts';

/** Files know whole numbers. */
export const wholePlace = ({ x, y, w, h }: Place): Place => ({
  x: Math.round(x),
  y: Math.round(y),
  w: Math.round(w),
  h: Math.round(h),
});

/** Where a shape stands on its slide, and how far it is turned, in 60,000ths of a degree. */
export interface ShapePlace extends Place {
  rot?: number | undefined;
}

/** A cell that is resized sets its column and row. */
export function setFrame(
  writer: DeckWriter,
  slide: number,
  shape: number,
  wanted: ShapePlace,
): boolean {
  const { x, y, w, h } = wholePlace(wanted);
  const rot = Math.round(wanted.rot ?? 0);
  const node = nodeAt(writer, slide, shape);
  const scene = writer.lastRead(keyAt(writer, slide) ?? '')?.scene;
  const shown = scene?.shapes[shape];
  if (node === undefined || !scene || !shown || ![x, y, w, h, rot].every(Number.isFinite)) {
    return false;
  }
  const table = tableOf(node);
  if (table !== undefined) {
    return setCellFrame(writer, { node, table, shown, shapes: scene.shapes }, { x, y, w, h });
  }
  const isSame = [shown.x, shown.y, shown.w, shown.h, shown.rot ?? 0].every(
    (value, at) => value === [x, y, w, h, rot][at],
  );
  return !isSame && place(writer, node, shown, { x, y, w, h, rot });
}

function place(
  writer: DeckWriter,
  node: string,
  { fliph, flipv }: SceneShape,
  frame: Place & { rot: number },
): boolean {
  const mirrored = { fliph: fliph === 1, flipv: flipv === 1 };
  const inner = innerFrame(groupsAround(writer, node), { ...frame, ...mirrored });
  const text = [inner.x, inner.y, inner.w, inner.h, inner.rot].map(Math.round).join(',');
  return setProperty(writer, node, 'frame', text);
}

interface Cell {
  node: string;
  table: string;
  shown: SceneShape;
  shapes: readonly SceneShape[];
}

/** A cell that moves takes its table along; one that is resized sets its last column and row. */
function setCellFrame(
  writer: DeckWriter,
  { table, shown, shapes }: Cell,
  { x, y, w, h }: Place,
): boolean {
  const { cell } = shown;
  const now = writer.now.shape(table);
  const names = now && now.nodes.get(now.element)?.table;
  if (!cell || !names) return false;
  const all = shapes.filter((one) => one.cell?.table === cell.table);
  const [left, top] = [
    Math.min(...all.map((one) => one.x ?? 0)),
    Math.min(...all.map((one) => one.y ?? 0)),
  ];
  const right = Math.max(...all.map((one) => (one.x ?? 0) + (one.w ?? 0)));
  const bottom = Math.max(...all.map((one) => (one.y ?? 0) + (one.h ?? 0)));
  const [wider, higher] = [w - (shown.w ?? 0), h - (shown.h ?? 0)];
  if (wider === 0 && higher === 0) {
    const [across, down] = [x - (shown.x ?? 0), y - (shown.y ?? 0)];
    if (across === 0 && down === 0) return false;
    const moved = { x: left + across, y: top + down, w: right - left, h: bottom - top, rot: 0 };
    return place(writer, table, {} as SceneShape, moved);
  }
  const [row, column] = [cell.row + cell.rows - 1, cell.column + cell.columns - 1];
  const sizeOf = (is: (one: NonNullable<SceneShape['cell']>) => boolean, side: 'w' | 'h') =>
    all.find((one) => one.cell && is(one.cell))?.[side] ?? 0;
  const { changes } = writer;
  changes.edit(EDIT, touching(table), () => {
    if (wider !== 0) {
      const width =
        sizeOf((one) => one.column === column && one.columns === 1, 'w') || (shown.w ?? 0);
      changes.set(table, `width-${names.columns[column]}`, Math.max(LEAST, width + wider));
    }
    if (higher !== 0) {
      const height = sizeOf((one) => one.row === row && one.rows === 1, 'h') || (shown.h ?? 0);
      changes.set(table, `height-${names.rows[row]}`, Math.max(LEAST, height + higher));
    }
  });
  return true;
}

/** A tenth of an inch: narrower, nobody could take hold of it again. */
const LEAST = 91_440;
