import { BOARD_PRESETS } from './presets.ts';
import { DEFAULT_SIZE, emptyCarry, type EditedScene } from '../scene/scene.ts';

/** A graphic on which nobody has drawn yet: one board of the usual size. */
export function newScene(boardId: string): EditedScene {
  const { width: w, height: h } = DEFAULT_SIZE;
  const preset = BOARD_PRESETS.find(({ width, height }) => width === w && height === h)?.id;
  const board = { id: boardId, name: '', x: 0, y: 0, w, h, preset };
  return {
    shapes: [],
    guides: [],
    ...DEFAULT_SIZE,
    carry: { ...emptyCarry(), artboards: [board] },
  };
}
