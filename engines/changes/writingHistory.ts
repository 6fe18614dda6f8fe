import type { SharedDocument } from '../together/document.ts';
import { openHistory, type History } from '../together/history.ts';

/** Steps that are taken back one by one. */
export interface WritingHistory {
  /**
   * What follows is a step of its own; with `joins`, it goes on with the typing before it. What is typed next can go on
   * with it when it `isTyping` too.
   */
  step(joins?: boolean, isTyping?: boolean): void;
  undo(): boolean;
  redo(): boolean;
  canUndo(): boolean;
  canRedo(): boolean;
  /** The steps that would be taken back and done again next, as values that only tell them apart. */
  top(): { undo: unknown; redo: unknown };
}

/** What is typed without such a pause is taken back at once. */
const PAUSE_MS = 1000;

/** The steps of whoever writes here. Call `free` with the document. */
export function openWritingHistory(
  document: SharedDocument,
  now: () => number = Date.now,
): WritingHistory & Pick<History, 'free'> {
  const history = openHistory(document, 'edit', { pause: Infinity });
  /** When the last letter was typed that others may join. */
  let typed = -Infinity;
  return {
    ...history,
    step(joins = false, isTyping = joins) {
      if (!joins || now() - typed > PAUSE_MS) history.next();
      typed = isTyping ? now() : -Infinity;
    },
    undo() {
      typed = -Infinity;
      return history.undo();
    },
    redo() {
      typed = -Infinity;
      return history.redo();
    },
  };
}
