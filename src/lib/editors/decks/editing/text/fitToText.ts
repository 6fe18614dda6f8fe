import { boxOf, middleOf } from '@dovrane/engines/deck/draw/places.ts';
import { storedScale } from '@dovrane/engines/deck/draw/text/fitText.ts';
import { measureShapeText } from '@dovrane/engines/deck/draw/text/measureText.ts';
import { textFrame } from '@dovrane/engines/deck/draw/text/textFrame.ts';
import { setFrame, type ShapePlace } from '@dovrane/engines/deck/edit/shapes/frames.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import type { EditedDeck } from '../editedDeck.ts';

/** A pixel of 96 to the inch: the canvas has other ones on each screen. */
const SCALE = 1 / 9525;
/** In EMU; less is nothing that one sees. */
const LEAST = 12_700;

/** Makes shapes that are as large as their text fit it again, after that has changed. */
export function fitToText(editor: EditedDeck, before: readonly SceneShape[]): boolean {
  const { core, current, layout, scene } = editor;
  const known = new Map(before.map((shape) => [shape.id, shape]));
  let isChanged = false;
  for (const [order, shape] of scene.shapes.entries()) {
    const old = known.get(shape.id);
    const frame =
      layout && shape.spfit && old && needsFitting(shape, old) && fittedFrame(shape, layout);
    if (frame && setFrame(core, current, order, frame)) isChanged = true;
  }
  return isChanged;
}

const needsFitting = (shape: SceneShape, old: SceneShape) =>
  shape !== old &&
  ((shape.wrap !== 0 && shape.w !== old.w) ||
    JSON.stringify(textOf(shape)) !== JSON.stringify(textOf(old)));

const textOf = ({ paras, lsp, spb, spa, ml, ind, ins }: SceneShape) => [
  [paras, lsp, spb, spa],
  [ml, ind, ins],
];

/** The edge at which its text begins stays where it is, also when the shape is turned. */
export function fittedFrame(shape: SceneShape, layout: LayoutEngine): ShapePlace | undefined {
  const { w = 0, h = 0, rot = 0, wrap, anchor = 'top', pa = [], vert } = shape;
  const box = boxOf(shape, SCALE);
  if (!box || vert) return undefined;
  const { area } = textFrame(shape, box, SCALE);
  const { frac, lnred } = storedScale(shape);
  const text = measureShapeText(shape, box, SCALE, layout, frac, lnred);
  // Lines that don't end at the edge are as wide as they are.
  const wider = wrap === 0 ? Math.round((text.w - area.w) / SCALE) : 0;
  const higher = Math.round((text.h - area.h) / SCALE);
  if (Math.max(Math.abs(wider), Math.abs(higher)) < LEAST) return undefined;
  const aside = (wider / 2) * ([1, 0, -1, 1][pa[0] ?? 0] ?? 1);
  const down = (higher / 2) * { top: 1, middle: 0, bottom: -1 }[anchor];
  const angle = (rot / 60_000 / 180) * Math.PI;
  const [x, y] = middleOf({ x: shape.x ?? 0, y: shape.y ?? 0, w, h });
  return {
    x: x + aside * Math.cos(angle) - down * Math.sin(angle) - (w + wider) / 2,
    y: y + aside * Math.sin(angle) + down * Math.cos(angle) - (h + higher) / 2,
    w: w + wider,
    h: h + higher,
    rot,
  };
}
