import {
  nearestOnPath,
  splitSegment,
  toggleAnchorSmooth,
  withoutClosingAnchors,
} from '@dovrane/engines/graphics/paths/editPath.ts';
import {
  subpathBounds,
  type PathAnchor,
  type Subpath,
} from '@dovrane/engines/graphics/paths/path.ts';
import { writePathData } from '@dovrane/engines/graphics/paths/pathData.ts';
import { mapPath, placedPath } from '@dovrane/engines/graphics/paths/placedPath.ts';
import type { PathShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { centreOf, shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { turnPoint } from '@dovrane/engines/graphics/shapes/resize.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { nodeKey, type NodeDrag, type PathEdit } from '../state/gesture.ts';
import type { BoardPointer } from './pointer.ts';
import { NODE_REACH, TOUCH_REACH } from './settings.ts';
import { snapPoint } from './snapping.ts';
import { replace } from './transform.ts';

/** A path is edited where it stands, as if it were not turned; `center` and `deg` say how it is. */
export function beginPathEdit(board: BoardState, shape: PathShape): void {
  board.choose([shape.id]);
  board.pathEdit = {
    id: shape.id,
    subs: withoutClosingAnchors(placedPath(shape)),
    deg: shape.rotation ?? 0,
    center: centreOf(shapeBounds(shape)),
    nodes: new Set(),
    hover: null,
  };
}

export const endPathEdit = (board: BoardState) => void (board.pathEdit = null);

/** Where a point of the drawing lies in the path that isn't turned, and back. */
const inEdit = ({ center, deg }: PathEdit, at: Point) => turnPoint(at, center, -deg);
const inScene = ({ center, deg }: PathEdit, at: Point) => turnPoint(at, center, deg);

const reachOf = (board: BoardState, { isTouch }: BoardPointer) =>
  (isTouch ? TOUCH_REACH : NODE_REACH) / board.zoom;

/** A press on an anchor or one of its handles. */
export function pressNode(
  board: BoardState,
  edit: PathEdit,
  place: { si: number; ai: number; kind: NodeDrag['kind'] },
  pointer: BoardPointer,
): void {
  const { si, ai, kind } = place;
  const leadKey = nodeKey(si, ai);
  let { nodes } = edit;
  if (kind === 'anchor' && pointer.shift) {
    const next = new Set(nodes);
    if (!next.delete(leadKey)) next.add(leadKey);
    nodes = next;
  } else if (!nodes.has(leadKey)) nodes = new Set([leadKey]);
  const snap = new Map<string, PathAnchor>();
  edit.subs.forEach(({ anchors }, s) =>
    anchors.forEach((anchor, a) => {
      const key = nodeKey(s, a);
      if (nodes.has(key) || key === leadKey) snap.set(key, anchor);
    }),
  );
  board.pathEdit = { ...edit, nodes, hover: null };
  board.gesture = { type: 'node', kind, si, ai, lp0: inEdit(edit, pointer.at), leadKey, snap };
}

export function dragNode(
  board: BoardState,
  edit: PathEdit,
  drag: NodeDrag,
  pointer: BoardPointer,
): void {
  const at = inEdit(edit, pointer.at);
  const subs =
    drag.kind === 'anchor'
      ? moveAnchors(board, edit, drag, at, pointer.alt)
      : moveHandle(edit, drag, drag.kind, at, pointer.alt);
  writePathEdit(board, { ...edit, subs });
}

function moveAnchors(
  board: BoardState,
  edit: PathEdit,
  { lp0, leadKey, snap }: NodeDrag,
  at: Point,
  isFree: boolean,
): Subpath[] {
  const lead = snap.get(leadKey);
  if (!lead) return [...edit.subs];
  const target = { x: lead.x + at.x - lp0.x, y: lead.y + at.y - lp0.y };
  // It meets what stands in the drawing, which is not turned as the path is.
  const met = snapPoint(board, inScene(edit, target), isFree, new Set([edit.id]));
  const landed = inEdit(edit, met);
  return moveNodes(edit.subs, snap, landed.x - lead.x, landed.y - lead.y);
}

/** Anchors move together with their handles. */
function moveNodes(
  subs: readonly Subpath[],
  bases: ReadonlyMap<string, PathAnchor>,
  dx: number,
  dy: number,
): Subpath[] {
  const by = ({ x, y }: Point) => ({ x: x + dx, y: y + dy });
  return subs.map((sub, si) => ({
    ...sub,
    anchors: sub.anchors.map((anchor, ai) => {
      const base = bases.get(nodeKey(si, ai));
      if (!base) return anchor;
      const { cin, cout } = base;
      return { ...by(base), ...(cin && { cin: by(cin) }), ...(cout && { cout: by(cout) }) };
    }),
  }));
}

/** The opposite handle mirrors it, unless Alt breaks them apart. */
function moveHandle(
  { subs }: PathEdit,
  { si, ai }: NodeDrag,
  kind: 'cin' | 'cout',
  at: Point,
  isApart: boolean,
): Subpath[] {
  const opposite = kind === 'cin' ? 'cout' : 'cin';
  return subs.map((sub, s) => {
    const anchor = s === si ? sub.anchors[ai] : undefined;
    if (!anchor) return sub;
    const mirrored = { x: 2 * anchor.x - at.x, y: 2 * anchor.y - at.y };
    const moved = {
      ...anchor,
      [kind]: at,
      ...(anchor[opposite] && !isApart && { [opposite]: mirrored }),
    };
    return { ...sub, anchors: sub.anchors.with(ai, moved) };
  });
}

/** A sign shows where a double click would add an anchor. */
export function hoverPath(board: BoardState, edit: PathEdit, pointer: BoardPointer): void {
  const hit = nearestOnPath(edit.subs, inEdit(edit, pointer.at));
  const isNear = hit !== null && hit.dist <= reachOf(board, pointer);
  const hover = isNear ? inScene(edit, hit.point) : null;
  if (hover !== edit.hover) board.pathEdit = { ...edit, hover };
}

export function nudgeNodes(board: BoardState, edit: PathEdit, dx: number, dy: number): void {
  const bases = new Map(
    edit.subs.flatMap(({ anchors }, si) =>
      anchors.flatMap((anchor, ai): [string, PathAnchor][] => {
        const key = nodeKey(si, ai);
        return edit.nodes.has(key) ? [[key, anchor]] : [];
      }),
    ),
  );
  if (bases.size === 0) return;
  writePathEdit(board, { ...edit, subs: moveNodes(edit.subs, bases, dx, dy) });
  board.commit();
}

/** Of a path that has too few anchors left, nothing stays. */
export function deleteNodes(board: BoardState, edit: PathEdit): void {
  if (edit.nodes.size === 0) return;
  const subs = edit.subs
    .map((sub, si) => ({
      ...sub,
      anchors: sub.anchors.filter((_, ai) => !edit.nodes.has(nodeKey(si, ai))),
    }))
    .filter(({ anchors }) => anchors.length > 1);
  if (subs.length === 0) {
    endPathEdit(board);
    board.commit({ shapes: board.shapes.filter(({ id }) => id !== edit.id) });
    return board.choose([]);
  }
  writePathEdit(board, { ...edit, subs, nodes: new Set(), hover: null });
  board.commit();
}

/** On an anchor it changes between corner and curve; elsewhere on the path a new one appears. */
export function doubleClickPath(board: BoardState, edit: PathEdit, pointer: BoardPointer): void {
  const node = nodeAt(pointer.target);
  if (node?.kind === 'anchor') {
    writePathEdit(board, { ...edit, subs: toggleAnchorSmooth(edit.subs, node.si, node.ai) });
    return board.commit();
  }
  const hit = nearestOnPath(edit.subs, inEdit(edit, pointer.at));
  if (!hit || hit.dist > reachOf(board, pointer)) return;
  const subs = splitSegment(edit.subs, hit.si, hit.seg, hit.t);
  writePathEdit(board, { ...edit, subs, nodes: new Set(), hover: null });
  board.commit();
}

/** What an element of the edited path stands for. */
export function nodeAt(target: Element | null) {
  const element = target?.closest('[data-si][data-ai]');
  const named = element?.getAttribute('data-node');
  const kind = (['anchor', 'cin', 'cout'] as const).find((kind) => kind === named);
  if (!element || !kind) return undefined;
  return {
    kind,
    si: Number(element.getAttribute('data-si')),
    ai: Number(element.getAttribute('data-ai')),
  };
}

/** The chosen nodes are those in a rectangle of the drawing. */
export function chooseNodes(
  board: BoardState,
  edit: PathEdit,
  { x, y, w, h }: { x: number; y: number; w: number; h: number },
): void {
  const nodes = edit.subs.flatMap(({ anchors }, si) =>
    anchors.flatMap((anchor, ai) => {
      const at = inScene(edit, anchor);
      const isInside = at.x >= x && at.x <= x + w && at.y >= y && at.y <= y + h;
      return isInside ? [nodeKey(si, ai)] : [];
    }),
  );
  board.pathEdit = { ...edit, nodes: new Set(nodes) };
}

/**
 * What was edited, as the path of its shape. Its box has changed, and with it the middle that it is turned about: the
 * path moves so that all else stays where it was.
 */
function writePathEdit(board: BoardState, edit: PathEdit): void {
  const shape = board.byId.get(edit.id);
  if (shape?.kind !== 'path') return;
  const middle = centreOf(subpathBounds(edit.subs));
  const stands = inScene(edit, middle);
  const [dx, dy] = [stands.x - middle.x, stands.y - middle.y];
  const { tx, ty } = shape;
  // Its scale stays, since that of its line is the same.
  const [sx, sy] = [shape.sx || 1, shape.sy || 1];
  const subs = mapPath(edit.subs, ({ x, y }) => ({ x: (x + dx - tx) / sx, y: (y + dy - ty) / sy }));
  replace(board, { ...shape, sx, sy, d: writePathData(subs), bbox: subpathBounds(subs) });
  board.pathEdit = edit;
}
