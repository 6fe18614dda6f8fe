import { currentThreadId } from '#lib/bridge/files/fileOperations.ts';
import { threadOfPath } from '#lib/bridge/wire/workspacePaths.ts';
import { openViewer, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';
import { fileKinds } from './fileKinds.ts';

/** Whether lines have numbers; whoever turns them off keeps them off. */
let numbered = $state(true);
export const fileViewerFlag = (): boolean => numbered;
export function toggleFileViewerFlag(): void {
  numbered = !numbered;
}

/** Shows a file over the page. */
export function openFileViewer(
  path: string,
  title?: string,
  mime?: string,
  threadId: string | null = currentThreadId(),
): void {
  const kind = fileKinds.fileKind(path, mime);
  openViewer('file', { path, title, kind, threadId: threadOfPath(path, threadId) });
}

/** The same at a line: what has lines is a text, also when nobody knows its kind. */
export function openFileViewerAt(
  path: string,
  line: number,
  title?: string,
  mime?: string,
  threadId: string | null = currentThreadId(),
): void {
  numbered = true;
  const known = fileKinds.fileKind(path, mime);
  const kind = known === 'binary' ? 'text' : known;
  const at = line > 0 && line < Infinity ? line : undefined;
  openViewer('file', { path, title, kind, line: at, threadId: threadOfPath(path, threadId) });
}

export function closeFileViewer(): void {
  viewerOverlay('file').open = false;
}
