import { boxAround, middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { turned, type DrawingContext } from '@dovrane/engines/deck/draw/canvas.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { PlacedHandle } from './handles.ts';
import type { SnapGuides } from './snapping.ts';
import { boxAroundTurned, type Point } from './turning.ts';

/** Colours of what lies over a slide, whose own colours are the author's: the page's theme does not reach it. */
export const CHOSEN = '#2e7dd7';
const LOCKED = '#8a8a92';
const GUIDE = '#e5006e';
const BAND = 'rgba(46,125,215,0.10)';

interface Stroke {
  colour: string;
  width: number;
  dash?: number[];
}

export type TurnedBox = Place & { rot?: number };

export function outline(
  context: DrawingContext,
  box: TurnedBox,
  { colour, width, dash = [] }: Stroke,
): void {
  context.save();
  turned(context, (box.rot ?? 0) / 60_000, middleOf(box));
  context.strokeStyle = colour;
  context.lineWidth = width;
  context.setLineDash(dash);
  context.strokeRect(box.x, box.y, box.w, box.h);
  context.restore();
}

/** Shapes that are chosen together; a group has a frame around it. */
export function drawSeveral(
  context: DrawingContext,
  boxes: readonly TurnedBox[],
  isGroup: boolean,
): void {
  for (const box of boxes) outline(context, box, { colour: CHOSEN, width: 1.5, dash: [4, 3] });
  if (!isGroup) return;
  const { x, y, w, h } = boxAround(boxes.map(boxAroundTurned));
  const frame = { x: x - 4, y: y - 4, w: w + 8, h: h + 8 };
  outline(context, frame, { colour: CHOSEN, width: 1, dash: [2, 2] });
}

export const drawHovered = (context: DrawingContext, box: TurnedBox) =>
  outline(context, box, { colour: CHOSEN, width: 1 });

export function drawLocked(
  context: DrawingContext,
  box: TurnedBox,
  { isSelected, ratio }: { isSelected: boolean; ratio: number },
): void {
  const colour = isSelected ? CHOSEN : LOCKED;
  outline(context, box, { colour, width: isSelected ? 2 : 1.5, dash: [5, 3] });
  context.save();
  context.translate(box.x + 4, box.y + 4);
  context.scale(ratio, ratio);
  // A lock on white, which is seen on every colour.
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, 16, 18);
  context.fillStyle = colour;
  context.strokeStyle = colour;
  context.lineWidth = 1.5;
  context.fillRect(3, 8, 10, 7);
  context.beginPath();
  context.arc(8, 7.5, 3, Math.PI, 0);
  context.stroke();
  context.restore();
}

/** The frame of the selected shape, and what it is pulled by. Places are canvas pixels. */
export function drawHandles(
  context: DrawingContext,
  box: TurnedBox | undefined,
  { handles, ratio }: { handles: readonly PlacedHandle[]; ratio: number },
): void {
  if (box) outline(context, box, { colour: CHOSEN, width: 1.5 * ratio });
  context.save();
  context.fillStyle = '#ffffff';
  context.strokeStyle = CHOSEN;
  context.lineWidth = 1.5 * ratio;
  for (const { handle, at } of handles) {
    context.beginPath();
    context.arc(...at, (handle.kind === 'turn' ? 5.5 : 4.5) * ratio, 0, 2 * Math.PI);
    context.fill();
    context.stroke();
  }
  context.restore();
}

export function drawGuides(
  context: DrawingContext,
  { x, y }: SnapGuides,
  [width, height, scale]: readonly [number, number, number],
): void {
  context.save();
  context.fillStyle = GUIDE;
  if (x !== undefined) context.fillRect(Math.round(x * scale), 0, 1, height);
  if (y !== undefined) context.fillRect(0, Math.round(y * scale), width, 1);
  context.restore();
}

export function drawBand(context: DrawingContext, [x1, y1]: Point, [x2, y2]: Point): void {
  const box = {
    x: Math.min(x1, x2),
    y: Math.min(y1, y2),
    w: Math.abs(x2 - x1),
    h: Math.abs(y2 - y1),
  };
  context.save();
  context.fillStyle = BAND;
  context.fillRect(box.x, box.y, box.w, box.h);
  context.restore();
  outline(context, box, { colour: CHOSEN, width: 1, dash: [4, 3] });
}
