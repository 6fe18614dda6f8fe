/** A file of a thread's workspace. */
export interface ViewedFile {
  /** Null where the path alone says whose it is. */
  threadId: string | null;
  path: string;
  line?: number | undefined;
  /** In place of its name. */
  title?: string | undefined;
}

/** How the file viewer shows a file. */
export type ViewedKind = 'image' | 'audio' | 'text' | 'pdf' | 'binary';

/** What was said to a shell, and what it answered. */
export interface ShellTranscript {
  action: 'exec' | 'view' | 'wait' | 'send' | 'kill';
  session: string;
  command: string;
  input: string;
  output: string;
  failed: boolean;
}

/** Everything that one call changed in a file. */
export interface EditDiff {
  path: string;
  edits: readonly { before: string; after: string; startLine?: number | undefined }[];
}

/** Two versions of a text, to be compared. */
export interface TextComparison {
  label: string;
  oldText: string;
  newText: string;
  oldLabel: string;
  newLabel: string;
}

/** What opens over a page, and what each viewer is opened with. */
export interface ViewerContents {
  markdown: ViewedFile;
  presentation: ViewedFile;
  flow: ViewedFile;
  file: ViewedFile & { kind: ViewedKind };
  diff: TextComparison;
  shell: ShellTranscript;
  editDiff: EditDiff;
}

export type ViewerKey = keyof ViewerContents;

/** What a viewer shows. It stays while the viewer closes, so that nothing jumps on its way out. */
class ViewerOverlay<Content> {
  open = $state(false);
  content = $state.raw<Content>();
}

const overlays: { readonly [Key in ViewerKey]: ViewerOverlay<ViewerContents[Key]> } = {
  markdown: new ViewerOverlay(),
  presentation: new ViewerOverlay(),
  flow: new ViewerOverlay(),
  file: new ViewerOverlay(),
  diff: new ViewerOverlay(),
  shell: new ViewerOverlay(),
  editDiff: new ViewerOverlay(),
};

let drawn: ReadonlySet<string> = new Set();

/** The shell names the viewers that it can draw. */
export function offerViewers(keys: Iterable<string>): void {
  drawn = new Set(keys);
}

/** The state that a viewer reads and closes itself with. */
export function viewerOverlay<Key extends ViewerKey>(key: Key): ViewerOverlay<ViewerContents[Key]> {
  return overlays[key];
}

/** Opens a viewer over the page; false, and nothing happens, where the viewer does not exist yet. */
export function openViewer<Key extends ViewerKey>(key: Key, content: ViewerContents[Key]): boolean {
  if (!drawn.has(key)) return false;
  const overlay = viewerOverlay(key);
  overlay.content = content;
  overlay.open = true;
  return true;
}
