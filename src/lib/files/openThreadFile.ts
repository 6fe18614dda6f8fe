import { openViewer, type ViewedFile } from '#lib/loading/viewers/viewers.svelte.ts';
import { fileKinds } from './fileKinds.ts';
import { openFileViewer, openFileViewerAt } from './fileViewer.svelte.ts';
import { openFlowViewer } from './flowViewer.ts';
import { openMarkdownViewer } from './markdownViewer.svelte.ts';

/** Opens a file over the page, in the viewer for its kind; what stands beside the page stays there. */
export function openThreadFile(file: ViewedFile): void {
  if (openOwnViewer(file)) return;
  const { path, line, title, threadId } = file;
  if (line === undefined) openFileViewer(path, title, undefined, threadId);
  else openFileViewerAt(path, line, title, undefined, threadId);
}

/** False for a file that has no viewer of its own. */
export function openOwnViewer(file: ViewedFile, mime?: string): boolean {
  const { path, title, line, threadId } = file;
  if (fileKinds.isMarkdown(path, mime)) return openMarkdownViewer(path, title, line, threadId);
  if (fileKinds.isPresentation(path, mime)) return openViewer('presentation', file);
  return fileKinds.isFlow(path, mime) && openFlowViewer(path, title, threadId);
}
