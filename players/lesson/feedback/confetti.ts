/** All lengths are those of the canvas. */
export interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  size: number;
  rot: number;
  vrot: number;
  color: string;
  shape: 'square' | 'circle' | 'strip';
  /** From 1 down to 0. It fades away as well. */
  life: number;
}

const COUNT = 110;
const SHAPES = ['square', 'circle', 'strip'] as const;
/** How far below the canvas one has left for good. */
const BELOW = 40;

const COLOURS = [
  ['--dv-old-primary-500', '#3b82f6'],
  ['--dv-old-primary-400', '#60a5fa'],
  ['--dv-old-accent-500', '#22c55e'],
  ['--dv-old-accent-400', '#4ade80'],
] as const;

/** The colours of the theme that the page has, and two that always cheer up. */
export const confettiColours = (page: CSSStyleDeclaration): string[] => [
  ...COLOURS.map(([token, usual]) => page.getPropertyValue(token).trim() || usual),
  '#f59e0b',
  '#ec4899',
];

const anyOf = <Item>(items: readonly Item[], usual: Item): Item =>
  items[Math.floor(Math.random() * items.length)] ?? usual;

export const burstParticles = (
  origin: number,
  ratio: number,
  colours: readonly string[],
): Particle[] =>
  Array.from({ length: COUNT }, () => {
    const angle = (Math.random() - 0.5) * Math.PI;
    const speed = 7 + Math.random() * 9;
    return {
      x: origin * ratio,
      y: -20 * ratio,
      vx: Math.cos(angle) * speed * ratio,
      vy: (Math.sin(angle) * speed - 2) * ratio,
      size: (5 + Math.random() * 7) * ratio,
      rot: Math.random() * 2 * Math.PI,
      vrot: (Math.random() - 0.5) * 0.4,
      color: anyOf(colours, '#f59e0b'),
      shape: anyOf(SHAPES, 'square'),
      life: 1,
    };
  });

/** One frame later; nothing once it is gone. */
export function moved(particle: Particle, ratio: number, height: number): Particle | undefined {
  const vx = particle.vx * 0.992;
  const vy = particle.vy * 0.992 + 0.18 * ratio;
  const [y, life] = [particle.y + vy, particle.life - 0.012];
  if (life <= 0 || y > height + BELOW) return undefined;
  return { ...particle, vx, vy, x: particle.x + vx, y, rot: particle.rot + particle.vrot, life };
}

export function draw(canvas: CanvasRenderingContext2D, particle: Particle): void {
  const { x, y, rot, size, color, shape, life } = particle;
  canvas.save();
  canvas.translate(x, y);
  canvas.rotate(rot);
  canvas.globalAlpha = life;
  canvas.fillStyle = color;
  if (shape === 'circle') {
    canvas.beginPath();
    canvas.arc(0, 0, size / 2, 0, 2 * Math.PI);
    canvas.fill();
  } else {
    const height = shape === 'strip' ? size / 3 : size;
    canvas.fillRect(-size / 2, -height / 2, size, height);
  }
  canvas.restore();
}
