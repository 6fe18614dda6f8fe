import { currentThreadId } from '#lib/bridge/files/fileOperations.ts';
import { threadOfPath } from '#lib/bridge/wire/workspacePaths.ts';
import { openViewer, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';

/** Plays a lesson over the page; false, and nothing happens, where none can be shown. */
export const openFlowViewer = (
  path: string,
  title?: string,
  threadId: string | null = currentThreadId(),
): boolean => openViewer('flow', { path, title, threadId: threadOfPath(path, threadId) });

export function closeFlowViewer(): void {
  viewerOverlay('flow').open = false;
}

export const isFlowViewerOpen = (): boolean => viewerOverlay('flow').open;
