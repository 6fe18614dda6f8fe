import { committedAs, type SharedDocument } from './document.ts';
import { UndoManager } from './loro.ts';

/** Undo and redo of what was done here, in one part of a document. What others did stays. */
export interface History {
  /** What follows is another gesture. One gesture is undone at once, whatever has arrived in between. */
  next: () => void;
  /** False when there was nothing to do. */
  undo: () => boolean;
  redo: () => boolean;
  canUndo: () => boolean;
  canRedo: () => boolean;
  /** The gestures that would be undone and redone next, as values that only tell them apart. */
  top: () => { undo: unknown; redo: unknown };
  free: () => void;
}

export interface HistoryOptions {
  /** Without `next`, a gesture ends when nothing happened for so many milliseconds. */
  pause?: number;
  now?: () => number;
}

/**
 * Of all edits under these origins. The library ends its own groups whenever a piece arrives, so each step carries
 * the number of its gesture.
 */
export function openHistory(
  { loro, onOrigin }: SharedDocument,
  origins: string | readonly string[],
  { pause = 1000, now = Date.now }: HistoryOptions = {},
): History {
  let gesture = 0;
  let last = 0;
  let moving: unknown;

  const steps = new UndoManager(loro, {
    mergeInterval: 0,
    maxUndoSteps: 10_000,
    excludeOriginPrefixes: ['undo', 'redo'],
    onPush: () => ({ value: typeof moving === 'number' ? moving : numberNow(), cursors: [] }),
    onPop: (_, { value }) => (moving = value),
  });

  function numberNow() {
    if (now() - last > pause) gesture += 1;
    last = now();
    return gesture;
  }

  /** All steps of the topmost gesture that still has an effect. */
  function move(step: () => boolean, top: () => unknown, back: () => boolean) {
    while (top() !== undefined) if (moveGesture(step, top, back)) return true;
    return false;
  }

  function moveGesture(step: () => boolean, top: () => unknown, back: () => boolean) {
    let moved = false;
    let of = top();
    while (of !== undefined && top() === of) {
      moving = undefined;
      const did = step();
      // The library passes over steps without effect, and may so have come to the gesture before.
      if (did && moving !== of) {
        if (moved) back();
        else of = moving;
      }
      moved ||= did;
    }
    moving = undefined;
    gesture += 1;
    return moved;
  }

  const known = new Set([origins].flat());
  const stop = onOrigin((other) => {
    if (!known.has(other)) steps.addExcludeOriginPrefix(committedAs(other));
    known.add(other);
  });

  return {
    next: () => void (gesture += 1),
    undo: () =>
      move(
        () => steps.undo(),
        () => steps.topUndoValue(),
        () => steps.redo(),
      ),
    redo: () =>
      move(
        () => steps.redo(),
        () => steps.topRedoValue(),
        () => steps.undo(),
      ),
    canUndo: () => steps.canUndo(),
    canRedo: () => steps.canRedo(),
    top: () => ({ undo: steps.topUndoValue(), redo: steps.topRedoValue() }),
    free() {
      stop();
      steps.free();
    },
  };
}
