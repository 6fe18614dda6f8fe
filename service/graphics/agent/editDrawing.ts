import { boardOf, placeForBoard } from '@dovrane/engines/graphics/boards/boardRules.ts';
import { presetForSize } from '@dovrane/engines/graphics/boards/presets.ts';
import { subpathBounds } from '@dovrane/engines/graphics/paths/path.ts';
import { parsePathData } from '@dovrane/engines/graphics/paths/pathData.ts';
import { freshId } from '@dovrane/engines/graphics/scene/freshId.ts';
import {
  parseBoardScene,
  SceneIssuesError,
  type SceneIssue,
} from '@dovrane/engines/graphics/scene/readScene.ts';
import type { Artboard, EditedScene } from '@dovrane/engines/graphics/scene/scene.ts';
import type { DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import { withPlacedRuns, withRuns } from './runs.ts';

/** A shape as agents describe it: places count from the corner of its board. */
export type LooseShape = Readonly<Record<string, unknown>>;

export interface LooseBoard {
  name: string;
  width: number;
  height: number;
  shapes: readonly LooseShape[];
}

export type Edited = { ok: true; scene: EditedScene; board: number } | Faulty;
export interface Faulty {
  ok: false;
  issues: readonly SceneIssue[];
}

/** A drawing with one more board, to the right of the others. */
export function withBoard(
  scene: EditedScene,
  { name, width: w, height: h, shapes }: LooseBoard,
): Edited {
  const { artboards } = scene.carry;
  const ids = new Set(artboards.map(({ id }) => id));
  const id = ids.has('board') ? freshId(ids, 'board') : 'board';
  const preset = presetForSize(w, h)?.id;
  const board = { id, name, ...placeForBoard(artboards), w, h, ...(preset && { preset }) };
  const size = artboards.length === 0 ? { width: w, height: h } : {};
  const carry = { ...scene.carry, artboards: [...artboards, board] };
  const fresh = withFreshIds(shapes, new Set(scene.shapes.map((shape) => shape.id)));
  return withShapes({ ...scene, ...size, carry }, fresh, artboards.length);
}

/** Boards are often made after one that is there, ids and all. */
function withFreshIds(shapes: readonly LooseShape[], taken: ReadonlySet<string>): LooseShape[] {
  const used = new Set([...taken, ...shapes.map(({ id }) => String(id))]);
  const renamed = new Map<unknown, string>();
  for (const { id } of shapes) {
    if (typeof id !== 'string' || !taken.has(id)) continue;
    const fresh = freshId(used, id);
    used.add(fresh);
    renamed.set(id, fresh);
  }
  return shapes.map(({ id, pathId, ...shape }) => ({
    ...shape,
    ...(id !== undefined && { id: renamed.get(id) ?? id }),
    ...(pathId !== undefined && { pathId: renamed.get(pathId) ?? pathId }),
  }));
}

/** A drawing with changed shapes, found by their ids, and with new ones on a board. */
export function withShapes(
  scene: EditedScene,
  wanted: readonly LooseShape[],
  board: number,
): Edited {
  const { artboards } = scene.carry;
  const corner = artboards[board] ?? { x: 0, y: 0 };
  const all = new Map(scene.shapes.map((shape) => [shape.id, shape]));
  const issues: SceneIssue[] = [];
  wanted.map(withPlacedRuns).forEach((loose, at) => {
    const before = typeof loose['id'] === 'string' ? all.get(loose['id']) : undefined;
    const from = before ? cornerOf(artboards, before) : corner;
    const base = before && translateShape(before, -from.x, -from.y);
    const id = before?.id ?? (typeof loose['id'] === 'string' ? loose['id'] : newId(all, loose));
    const read = readShape({ ...base, ...loose, id }, `shapes.${at}`);
    if (read.ok) all.set(id, translateShape(read.shape, from.x, from.y));
    else issues.push(...read.issues);
  });
  if (board > 0 && !artboards[board]) {
    issues.push({ path: 'board', message: `there are only ${artboards.length}` });
  }
  if (issues.length > 0) return { ok: false, issues };
  return { ok: true, scene: { ...scene, shapes: [...all.values()] }, board };
}

const newId = (used: ReadonlyMap<string, unknown>, { kind }: LooseShape) =>
  freshId(used, typeof kind === 'string' ? kind : 'shape');

const cornerOf = (boards: readonly Artboard[], shape: DvgShape): Point =>
  boardOf(boards, shape) ?? { x: 0, y: 0 };

function readShape(loose: LooseShape, path: string): { ok: true; shape: DvgShape } | Faulty {
  // "null" takes a member away.
  const given = Object.fromEntries(Object.entries(loose).filter(([, value]) => value !== null));
  const { kind, d } = given;
  const extent =
    kind === 'path' && typeof d === 'string' ? { bbox: subpathBounds(parsePathData(d)) } : {};
  try {
    const [shape] = parseBoardScene(JSON.stringify([{ ...given, ...extent }])).doc.shapes;
    if (shape) return { ok: true, shape };
    return { ok: false, issues: [{ path, message: 'no shape' }] };
  } catch (failure) {
    if (!(failure instanceof SceneIssuesError)) throw failure;
    const issues = failure.issues.map((issue) => ({
      ...issue,
      path: issue.path.replace(/^shapes\.0/, path),
    }));
    return { ok: false, issues };
  }
}

/** In letters. Long outlines say little to whoever reads them. */
const LONGEST_SHAPE = 400;

/** What stands on a drawing, board by board, in the words in which agents change it. */
export function drawingAsText({ shapes, carry: { artboards } }: EditedScene): string {
  const onBoards = Map.groupBy(shapes, (shape) => boardOf(artboards, shape));
  const linesOf = (board: Artboard | undefined) =>
    (onBoards.get(board) ?? []).map((shape) => {
      const { x, y } = board ?? { x: 0, y: 0 };
      const written = withRuns({ ...translateShape(shape, -x, -y) });
      const line = JSON.stringify(written, (_, value: unknown) =>
        typeof value === 'number' ? Math.round(value * 100) / 100 : value,
      );
      return line.length > LONGEST_SHAPE ? `${line.slice(0, LONGEST_SHAPE)}…` : line;
    });
  const boards = artboards.flatMap((board, at) => [
    `Board ${at + 1} “${board.name}”, ${board.w} × ${board.h}:`,
    ...linesOf(board),
  ]);
  const beside = linesOf(undefined);
  return [...boards, ...(beside.length > 0 ? ['On no board:', ...beside] : [])].join('\n');
}
