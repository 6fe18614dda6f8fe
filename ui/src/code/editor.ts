/** A text that several may edit; positions count UTF-16 units. */
export interface SharedText {
  read: () => string;
  insert: (at: number, text: string) => void;
  delete: (at: number, count: number) => void;
  /** Whether the person may make it this long text; without it, any. */
  admits?: ((next: { length: number; toString: () => string }) => boolean) | undefined;
  /** Reports what others change, each edit reckoned after the one before it; answers how to stop. */
  observe: (changed: (edits: readonly TextEdit[]) => void) => () => void;
  /** Both or neither: they take the place of the editor's own, and say whether there was something to do. */
  undo?: (() => boolean) | undefined;
  redo?: (() => boolean) | undefined;
}

export interface TextEdit {
  at: number;
  remove: number;
  insert: string;
}

/** What is selected, from where it was begun to where the caret is. */
export interface TextSelection {
  anchor: number;
  head: number;
}

/** Somebody else in the same text. */
export interface TextPeer extends TextSelection {
  name: string;
  color: string;
}

/** Who else is in a text, and where. */
export interface TextPresence {
  /** Where the person is; null when they have left the text. */
  setLocal: (selection: TextSelection | null) => void;
  /** Tells of all others now and whenever one of them moves; answers how to stop. */
  observe: (changed: (peers: readonly TextPeer[]) => void) => () => void;
}

export interface CodeEditorOptions {
  text: SharedText;
  presence?: TextPresence | undefined;
  language: string;
  label: string;
  readOnly: boolean;
  /** Words and not code: set as the page's own. */
  prose?: boolean | undefined;
}

export interface CodeEditorHandle {
  unmount: () => void;
  /** Scrolls to the range and selects it. */
  reveal: (from: number, to: number) => void;
}
