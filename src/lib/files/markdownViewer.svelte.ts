import { currentThreadId } from '#lib/bridge/files/fileOperations.ts';
import { threadOfPath } from '#lib/bridge/wire/workspacePaths.ts';
import { openViewer, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';

/** As it looks, to write in, or as it is written. */
export type MarkdownMode = 'rich' | 'source';

let mode = $state<MarkdownMode>('rich');
/** Whether the lines of the source have numbers; whoever turns them off keeps them off. */
let numbered = $state(true);

export const markdownViewerMode = (): MarkdownMode => mode;
export const markdownViewerFlag = (): boolean => numbered;

/** Shows a text over the page, marked at a line; false, and nothing happens, where it cannot be shown. */
export function openMarkdownViewer(
  path: string,
  title?: string,
  line?: number,
  threadId: string | null = currentThreadId(),
): boolean {
  const at = line !== undefined && line > 0 && line < Infinity ? line : undefined;
  if (at !== undefined) numbered = true;
  mode = 'rich';
  return openViewer('markdown', { path, title, line: at, threadId: threadOfPath(path, threadId) });
}

export function closeMarkdownViewer(): void {
  viewerOverlay('markdown').open = false;
  mode = 'rich';
}

export function toggleMarkdownMode(): void {
  mode = mode === 'rich' ? 'source' : 'rich';
}

export function toggleMarkdownViewerFlag(): void {
  numbered = !numbered;
}
