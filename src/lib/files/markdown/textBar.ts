import type { WriterStatus } from '#lib/bridge/saving/pendingWriter.ts';

/** What was written last, to be taken back and made again. */
export interface TextSteps {
  canUndo: boolean;
  canRedo: boolean;
  undo(): void;
  redo(): void;
}

/** What the bar above a text shows of it, where there is one. */
export interface TextBar {
  /** Undefined where nobody can write. */
  status: WriterStatus | undefined;
  steps: TextSteps;
}

export const NO_STEPS: TextSteps = {
  canUndo: false,
  canRedo: false,
  undo: () => {},
  redo: () => {},
};
