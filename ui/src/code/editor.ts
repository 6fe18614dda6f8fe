/** A text that several may edit; positions count UTF-16 units. */
export interface SharedText {
  read: () => string;
  insert: (at: number, text: string) => void;
  delete: (at: number, count: number) => void;
  /** Reports what others change, each edit reckoned after the one before it; answers how to stop. */
  observe: (changed: (edits: readonly TextEdit[]) => void) => () => void;
}

export interface TextEdit {
  at: number;
  remove: number;
  insert: string;
}

export interface CodeEditorOptions {
  text: SharedText;
  /** The live collaborators. */
  presence?: unknown;
  language: string;
  label: string;
  readOnly: boolean;
}

export interface CodeEditorHandle {
  unmount: () => void;
  /** Scrolls to the range and selects it. */
  reveal: (from: number, to: number) => void;
}
