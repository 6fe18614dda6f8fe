import type { Drawing } from '@dovrane/engines/graphics/draw/drawShape.ts';
import { DISPLAY_FAMILY } from '@dovrane/engines/graphics/fonts/boardFonts.ts';
import { createFaceCache } from '@dovrane/engines/graphics/fonts/faceCache.ts';
import type { DvgShape, TextShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { FaceData } from '@dovrane/engines/graphics/text/faceData.ts';
import {
  layoutBoardText,
  type BoardTextLayout,
} from '@dovrane/engines/graphics/text/layoutBoardText.ts';
import { SvelteMap } from 'svelte/reactivity';
import type { BoardState } from '../state/boardState.svelte.ts';

/** Of all drawings of a page. */
const faces = new SvelteMap<string, FaceData | 'none'>();
const { faceOf } = createFaceCache(faces);

/** How the shapes of a board are drawn; texts that wrap are set again once the widths of their letters are there. */
export function boardDrawing(board: BoardState): Drawing {
  globalThis.__DV_FONT_BASE ??= '/slides';
  return {
    layout: linesOf,
    pathOf: (id) => pathOf(board, id),
    hides: (id) => isHidden(board, id),
  };
}

/** Whoever draws a text, measures it or puts a caret in it asks for its lines. */
const known = new WeakMap<TextShape, BoardTextLayout>();

function linesOf(text: TextShape): BoardTextLayout {
  const lines = known.get(text) ?? layoutBoardText(text, DISPLAY_FAMILY, faceOf);
  if (lines.state !== 'pending') known.set(text, lines);
  return lines;
}

/** What the look of a shape depends on, beside its record. */
export function besides(board: BoardState, shape: DvgShape): unknown {
  if (isHidden(board, shape.id)) return 'hidden';
  if (shape.kind !== 'text') return undefined;
  if (shape.pathId) return pathOf(board, shape.pathId);
  const isMeasured =
    (shape.wrapWidth ?? 0) > 0 || shape.spans?.some(({ bg, embed }) => bg ?? embed);
  return isMeasured ? faces.size : undefined;
}

/** What is being written or cropped is drawn by whoever does that. */
const isHidden = ({ pendingText, crop }: BoardState, id: string) =>
  pendingText?.editId === id || crop?.id === id;

function pathOf({ byId }: BoardState, id: string) {
  const shape = byId.get(id);
  return shape?.kind === 'path' ? shape : undefined;
}
