import type { PlacedBlock } from '../../blocks/blockView.ts';

export const BURST_MS = 1300;
const [USUAL, MOST] = [16, 60];

/** Bits of paper that fly off from a block, or from the middle of the slide. */
export interface Burst {
  id: number;
  /** The block that they come from. */
  target: string | undefined;
  colour: string;
  /** Its middle, in percent of the slide. */
  cx: number;
  cy: number;
  particles: Particle[];
}

export interface Particle {
  /** How far it flies, in pixels. */
  dx: number;
  dy: number;
  size: number;
  /** In seconds. */
  delay: number;
  /** In degrees. */
  rot: number;
}

let last = 0;

export function burstOf({
  colour,
  count,
  block,
  slide: [width, height],
}: {
  colour: string;
  count: number;
  block: PlacedBlock | undefined;
  slide: readonly [number, number];
}): Burst {
  const digits = colour.replace(/^#/, '');
  const wanted = Math.trunc(count) || USUAL;
  return {
    id: (last += 1),
    target: block?.id,
    colour: /^[\da-f]{3,8}$/i.test(digits) ? `#${digits}` : 'var(--ib-accent, #e5484d)',
    cx: block ? (100 * (block.x + block.w / 2)) / width : 50,
    cy: block ? (100 * (block.y + block.h / 2)) / height : 50,
    particles: Array.from({ length: Math.max(1, Math.min(MOST, wanted)) }, particle),
  };
}

function particle(): Particle {
  const [angle, far] = [2 * Math.PI * Math.random(), 60 + 120 * Math.random()];
  return {
    dx: Math.round(far * Math.cos(angle)),
    // They rise a little more than they fall.
    dy: Math.round(far * Math.sin(angle) - 30),
    size: 5 + Math.round(6 * Math.random()),
    delay: Math.round(15 * Math.random()) / 100,
    rot: Math.round(720 * Math.random() - 360),
  };
}
