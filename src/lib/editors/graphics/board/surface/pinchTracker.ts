import type { Point } from '@dovrane/engines/graphics/scene/shapes.ts';

type Touch = Pick<PointerEvent, 'pointerId' | 'pointerType' | 'clientX' | 'clientY'>;

/** How two fingers have moved apart, and together. */
export interface Pinch {
  factor: number;
  from: Point;
  to: Point;
}

/** Tells one finger, which draws, from two, which move the view. */
export class PinchTracker {
  readonly #touches = new Map<number, Point>();
  #isPinching = false;

  get pinching(): boolean {
    return this.#isPinching;
  }

  down(event: Touch): 'tool' | 'pinch' | 'view' {
    if (event.pointerType !== 'touch') return 'tool';
    this.#touches.set(event.pointerId, { x: event.clientX, y: event.clientY });
    if (this.#isPinching) return 'view';
    if (this.#touches.size < 2) return 'tool';
    this.#isPinching = true;
    return 'pinch';
  }

  move(event: Touch): Pinch | undefined {
    if (event.pointerType !== 'touch' || !this.#touches.has(event.pointerId)) return undefined;
    const before = [...this.#touches.values()];
    this.#touches.set(event.pointerId, { x: event.clientX, y: event.clientY });
    const after = [...this.#touches.values()];
    if (!this.#isPinching || after.length !== 2) return undefined;
    const distance = apart(before);
    return {
      factor: distance === 0 ? 1 : apart(after) / distance,
      from: middle(before),
      to: middle(after),
    };
  }

  /** Whether two fingers had moved the view. */
  up(event: Touch): boolean {
    if (event.pointerType !== 'touch') return false;
    this.#touches.delete(event.pointerId);
    const was = this.#isPinching;
    if (this.#touches.size === 0) this.#isPinching = false;
    return was;
  }
}

const apart = ([one, other]: readonly Point[]) =>
  one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0;
const middle = ([one, other]: readonly Point[]): Point =>
  one && other ? { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 } : { x: 0, y: 0 };
