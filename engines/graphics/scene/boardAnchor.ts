import { shapeBounds } from '../shapes/bounds.ts';
import type { Artboard } from './scene.ts';
import type { DvgShape } from './shapes.ts';

/** What a comment on a board is about, as comments store it. */
export interface BoardAnchor {
  type: 'board';
  boardId: string;
  target:
    | { type: 'region'; x: number; y: number; w: number; h: number }
    | { type: 'node'; shapeId: string };
}

export type AnchorPlace =
  | { orphan: true }
  | { rect: { x: number; y: number; width: number; height: number }; visible: boolean };

/** Where a comment lies in a drawing; an orphan has lost what it was about. */
export function resolveBoardAnchor(
  scene: { shapes: readonly DvgShape[]; artboards?: readonly Artboard[] },
  anchor: BoardAnchor | { type: Exclude<string, 'board'> },
): AnchorPlace {
  if (!isOnBoard(anchor)) return { orphan: true };
  const { boardId, target } = anchor;
  if (!scene.artboards?.some(({ id }) => id === boardId)) return { orphan: true };
  if (target.type === 'region') {
    const { x, y, w: width, h: height } = target;
    return { rect: { x, y, width, height }, visible: true };
  }
  const shape = scene.shapes.find(({ id }) => id === target.shapeId);
  if (!shape) return { orphan: true };
  const { x, y, w: width, h: height } = shapeBounds(shape);
  return { rect: { x, y, width, height }, visible: !shape.hidden };
}

const isOnBoard = (anchor: { type: string }): anchor is BoardAnchor => anchor.type === 'board';
