import type { AnimationStep } from '../scene.ts';

/** How a shape looks at one moment: its opacity, its scales about its middle, and how far it is from its place. */
export interface ShapeEffect {
  op: number;
  sx: number;
  sy: number;
  /** Units of a slide 1280 wide. */
  dx: number;
  dy: number;
}

export const SHOWN: Readonly<ShapeEffect> = { op: 1, sx: 1, sy: 1, dx: 0, dy: 0 };
export const HIDDEN: Readonly<ShapeEffect> = { ...SHOWN, op: 0 };

export const ENTERS = 0;
export const LEAVES = 1;

const USUAL_DURATION = 480;
const FLIGHT = 300;

export const durationOf = ({ dur = 0 }: AnimationStep) => (dur > 0 ? dur : USUAL_DURATION);

/** When it is over, counted from the start of its build. */
export const endOf = (step: AnimationStep) => (step.d ?? 0) + durationOf(step);

/** What a step makes of its shape, at a time from the start of its build; nothing before it has begun. */
export function effectAt(step: AnimationStep, time: number): ShapeEffect | undefined {
  const passed = time - (step.d ?? 0);
  if (passed < 0) return undefined;
  const share = Math.min(1, passed / durationOf(step));
  const eased = 1 - (1 - share) ** 3;
  if (step.cls === ENTERS) return { ...formAt(step, eased), op: eased };
  if (share === 1) return step.cls === LEAVES ? HIDDEN : SHOWN;
  if (step.cls === LEAVES) return { ...formAt(step, 1 - eased), op: 1 - eased };
  const scale = 1 + 0.18 * Math.sin(share * Math.PI);
  return { ...SHOWN, sx: scale, sy: scale };
}

/** From far away at 0 to its place at 1. */
function formAt({ id, sub }: AnimationStep, nearness: number): ShapeEffect {
  const scaled = (least: number) => least + (1 - least) * nearness;
  const both = (scale: number) => ({ ...SHOWN, sx: scale, sy: scale });
  const away = FLIGHT * (1 - nearness);
  switch (id) {
    case 1:
    case 22:
      return SHOWN;
    case 2:
      if (sub === 1) return { ...SHOWN, dy: -away };
      if (sub === 2) return { ...SHOWN, dx: away };
      return sub === 8 ? { ...SHOWN, dx: -away } : { ...SHOWN, dy: away };
    case 3:
      return { ...SHOWN, sy: scaled(0.1) };
    case 10:
      return both(scaled(0.98));
    case 23:
      return both(scaled(0.5));
    default:
      return both(scaled(0.92));
  }
}
