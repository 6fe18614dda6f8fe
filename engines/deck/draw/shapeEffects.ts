import type { Place, SceneShape } from '../scene.ts';
import type { StepTarget } from '../steps/animationSequencer.ts';
import type { ShapeEffect } from '../steps/stepEffect.ts';
import type { DrawingContext } from './canvas.ts';
import { boxAround, boxOf, middleOf } from './places.ts';

export type EffectSource = (target: StepTarget) => ShapeEffect | null | undefined;

/** An effect, and the point about which it scales. */
export interface PlacedEffect extends ShapeEffect {
  about: [x: number, y: number];
}

/** The ids under which steps and hiding can name a shape: its own, its table's, those of its groups from the inside. */
export function idsOf({ id, cell, groups = [] }: SceneShape): number[] {
  return [id, cell?.table ?? 0, ...groups.toReversed()].filter((one) => one !== 0);
}

/** How a shape looks now. What moves as a whole, such as a group, scales about the middle of the whole. */
export function effectOn(
  shape: SceneShape,
  box: Place,
  {
    shapes,
    scale,
    effects,
  }: { shapes: readonly SceneShape[]; scale: number; effects?: EffectSource },
): PlacedEffect | undefined {
  for (const id of effects ? idsOf(shape) : []) {
    const effect = effects?.(id);
    if (!effect) continue;
    const members = id === shape.id ? [] : shapes.filter((one) => idsOf(one).includes(id));
    const boxes = members.flatMap((member) => boxOf(member, scale) ?? []);
    return { ...effect, about: middleOf(boxes.length > 0 ? boxAround(boxes) : box) };
  }
  return undefined;
}

/** Less is not seen. */
const LEAST_OPACITY = 0.004;

/** Draws something as an effect wants it; offsets are units of a slide 1280 wide. */
export function withEffect(
  context: DrawingContext,
  effect: PlacedEffect | undefined,
  slideWidth: number,
  draw: () => void,
): void {
  if (effect && effect.op < LEAST_OPACITY) return;
  context.save();
  if (effect) {
    const { op, sx, sy, dx, dy, about } = effect;
    const unit = slideWidth / 1280;
    context.globalAlpha *= op;
    context.translate(about[0] + dx * unit, about[1] + dy * unit);
    context.scale(sx, sy);
    context.translate(-about[0], -about[1]);
  }
  draw();
  context.restore();
}
