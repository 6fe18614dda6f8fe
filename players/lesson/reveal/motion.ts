const DISTANCES = ['xs', 'sm', 'md', 'lg', 'xl'];
const DURATIONS = ['fast', 'normal', 'relaxed', 'slow', 'deliberate'];
const EASINGS = ['out-soft', 'out-expo', 'out-back', 'out-back-soft', 'in-out'];
const STEPS: Readonly<Record<string, number>> = { fast: 40, normal: 70, relaxed: 110 };

/** Names are those of our motion; anything else is taken as it is. */
const named = (names: readonly string[], prefix: string, value: string) =>
  names.includes(value) ? `var(--${prefix}-${value})` : value;

export interface Motion {
  /** The way it travels: "up", "down", "left" or "right"; anything else fades in place. */
  direction?: string;
  distance?: string;
  /** Milliseconds. */
  delay?: number;
  duration?: string;
  easing?: string;
}

export interface Revealing extends Motion {
  /** How much of it has to be seen. */
  threshold?: number;
  rootMargin?: string;
  /** It stays once it has come. */
  once?: boolean;
  class?: string;
}

/** Milliseconds from one item of a list to the next. */
export const stepOf = (stagger: string | number): number =>
  typeof stagger === 'number' ? stagger : (STEPS[stagger] ?? 70);

export function revealStyle(
  {
    direction = 'up',
    distance = 'md',
    delay = 0,
    duration = 'relaxed',
    easing = 'out-expo',
  }: Motion,
  state: 'hidden' | 'coming' | 'shown',
): string {
  if (state === 'shown') return '';
  const far = named(DISTANCES, 'motion-distance', distance);
  const offsets: Readonly<Record<string, string>> = {
    up: `0, ${far}, 0`,
    down: `0, calc(-1 * ${far}), 0`,
    left: `${far}, 0, 0`,
    right: `calc(-1 * ${far}), 0, 0`,
  };
  const at = state === 'hidden' ? (offsets[direction] ?? '0, 0, 0') : '0, 0, 0';
  const pace = `${named(DURATIONS, 'duration', duration)} ${named(EASINGS, 'ease', easing)} ${delay}ms`;
  return [
    `opacity: ${state === 'hidden' ? 0 : 1}`,
    `transform: translate3d(${at})`,
    'will-change: opacity, transform',
    `transition: opacity ${pace}, transform ${pace}`,
  ].join('; ');
}

/** A part of something so tall that no screen holds the wanted share of it is enough when it fills half the area. */
export const shareToSee = (wanted: number, height: number, area: number): number =>
  height > 0 ? Math.min(wanted, area / 2 / height) : wanted;
