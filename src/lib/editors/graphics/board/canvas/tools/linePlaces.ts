import type { DrawingEngine } from '@dovrane/engines/graphics/canvas/drawingEngine.ts';
import { textBlocks } from '@dovrane/engines/graphics/typing/textBlocks.ts';

/** A line of a text, to its line feed. */
export interface LinePlace {
  index: number;
  left: number;
  top: number;
  height: number;
}

/** Where the lines stand that have any letters, in units of the drawing. */
export function linePlaces(engine: DrawingEngine): LinePlace[] {
  return textBlocks(engine).flatMap(({ index, start, end }) => {
    const boxes = start < end ? engine.editorTextRangeRects(start, end) : [];
    const [left, top] = boxes;
    const [lastTop, , lastHeight] = boxes.slice(-3);
    if (left === undefined || top === undefined) return [];
    return [{ index, left, top, height: (lastTop ?? top) + (lastHeight ?? 0) - top }];
  });
}
