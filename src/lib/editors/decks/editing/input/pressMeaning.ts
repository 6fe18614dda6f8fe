import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { groupOf } from '../canvas/shapeKinds.ts';

export interface Press {
  shapes: readonly SceneShape[];
  /** The shapes at the point, the topmost first. */
  under: readonly number[];
  /** The one shape that is chosen, if it is only one. */
  single: number | undefined;
  /** The shape that holds the caret. */
  writing: number | undefined;
  isOnHandle: boolean;
  isTouch: boolean;
  shift: boolean;
  alt: boolean;
}

export type PressMeaning =
  /** Pulls a handle of the selected shape. */
  | { does: 'pull' }
  /** A locked shape is only chosen. */
  | { does: 'choose'; shape: number }
  | {
      does: 'move';
      shape: number;
      /** What the press chooses before: this shape, the shape with its group, or nothing new. */
      chooses: 'alone' | 'as pressed' | 'nothing';
      /** What a press without a move takes in its place. */
      below?: number | undefined;
    }
  /** Writes where there is text; else moves the shape, or draws a band where there is none. */
  | { does: 'write'; shape: number | undefined; below?: number | undefined };

/** What somebody means who presses on the slide. */
export function pressMeaning(press: Press): PressMeaning {
  const { shapes, under, single, writing, isOnHandle, isTouch, shift, alt } = press;
  const [hit] = under;
  const next = single === undefined ? undefined : under[(under.indexOf(single) + 1) % under.length];
  const isSeveral = under.length > 1;
  if (alt && !shift && isSeveral && next !== undefined) {
    return { does: 'move', shape: next, chooses: 'alone' };
  }
  if (isOnHandle) return { does: 'pull' };
  if (hit === undefined) return { does: 'write', shape: hit };
  if (shapes[hit]?.locked) return { does: 'choose', shape: hit };
  const below = !shift && isSeveral && hit === single ? next : undefined;
  const isWriting = writing === hit;
  if (hit === single && (isTouch || !isWriting)) {
    return { does: 'move', shape: hit, chooses: 'nothing', below };
  }
  if (!alt && !isWriting && groupOf(shapes, hit).length > 1) {
    return { does: 'move', shape: hit, chooses: 'as pressed' };
  }
  return { does: 'write', shape: hit, below };
}
