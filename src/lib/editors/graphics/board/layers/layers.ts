import { boardOf } from '@dovrane/engines/graphics/boards/boardRules.ts';
import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { t } from '#lib/core/translate.svelte.ts';

export interface LayerGroup {
  id: string;
  /** Without one, these stand beside all boards. */
  board?: Artboard;
  /** The one that lies on top comes first. */
  shapes: readonly DvgShape[];
}

export function layerGroups(
  shapes: readonly DvgShape[],
  boards: readonly Artboard[],
): LayerGroup[] {
  const byBoard = Map.groupBy(shapes.toReversed(), (shape) => boardOf(boards, shape)?.id);
  const beside = byBoard.get(undefined) ?? [];
  return [
    ...boards.map((board) => ({ id: board.id, board, shapes: byBoard.get(board.id) ?? [] })),
    ...(beside.length > 0 ? [{ id: '', shapes: beside }] : []),
  ];
}

const WORDS = 24;

/** A shape without a name goes by its words, or by what it is. */
export function layerName(shape: DvgShape): string {
  if (shape.name) return shape.name;
  const words = shape.kind === 'text' ? shape.text.replace(/[\s\ufffc]+/g, ' ').trim() : '';
  if (words) return words.length > WORDS ? `${words.slice(0, WORDS)}…` : words;
  return t(`canvas.kinds.${shape.kind}`);
}

/** The shapes with one of them right above or below another one. */
export function moveLayer(
  shapes: readonly DvgShape[],
  id: string,
  to: { id: string; above: boolean },
): readonly DvgShape[] {
  const moved = shapes.find((shape) => shape.id === id);
  const others = shapes.filter((shape) => shape !== moved);
  const target = others.findIndex((shape) => shape.id === to.id);
  if (!moved || target < 0) return shapes;
  return others.toSpliced(to.above ? target + 1 : target, 0, moved);
}
