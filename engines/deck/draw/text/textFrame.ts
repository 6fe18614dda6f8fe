import type { Place, SceneShape } from '../../scene.ts';
import { shapeForm } from '../forms/shapeForm.ts';
import { middleOf } from '../places.ts';

/** The room that a shape has for text, as it stands when the canvas is turned by `turn` about the shape's middle. */
export interface TextFrame {
  /** Within the insets. */
  area: Place;
  /** Degrees, the shape's own turn included. */
  turn: number;
}

const USUAL_INSETS = [91_440, 45_720, 91_440, 45_720] as const;

export function textFrame(shape: SceneShape, box: Place, scale: number): TextFrame {
  const { rot = 0, vert = 0, fliph = 0, flipv = 0, ins = USUAL_INSETS } = shape;
  const [left, top, right, bottom] = ins.map((inset) => inset * scale) as typeof ins;
  const { text } = shapeForm(shape, box);
  const [middleX, middleY] = middleOf(box);
  // A shape that is turned over from top to bottom has its text on its head.
  const mirrored = fliph !== flipv;
  const x = mirrored ? 2 * middleX - text.x - text.w : text.x;
  const room: Place = {
    x: x + left,
    y: text.y + top,
    w: Math.max(1, text.w - left - right),
    h: Math.max(1, text.h - top - bottom),
  };
  const turn = rot / 60_000 + vert + (flipv ? 180 : 0);
  if (vert === 0) return { area: room, turn };
  const [roomX, roomY] = middleOf(room);
  const [aside, below] = [roomX - middleX, roomY - middleY];
  const [dx, dy] = vert === 90 ? [below, -aside] : [-below, aside];
  const area = {
    x: middleX + dx - room.h / 2,
    y: middleY + dy - room.w / 2,
    w: room.h,
    h: room.w,
  };
  return { area, turn };
}
