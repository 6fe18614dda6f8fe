import { threadRows } from '../projectsAndThreads.svelte.ts';
import type { ComposerContext } from '../uploads/pendingUploads.svelte.ts';
import { uploadFiles } from '../uploads/uploadFiles.ts';
import { pageDrafts } from './pageDrafts.ts';
import { noteInThread } from './threadNotices.ts';

/** The composer of a thread, for what ends after the person may have gone elsewhere. */
export function composerContext(threadId: string): ComposerContext {
  return {
    threadId,
    attach: (attachment, replaces) => pageDrafts.of(threadId).attach(attachment, replaces),
    note: (text) => noteInThread(threadId, text),
  };
}

export const projectOfThread = (threadId: string) =>
  threadRows().find(({ id }) => id === threadId)?.projectId ?? null;

/**
 * Files that were dropped, pasted or picked in a conversation, or made of the attached one that lies at
 * `replaces`.
 */
export function attachFiles(
  threadId: string,
  files: readonly File[],
  replaces?: string,
): Promise<boolean> {
  const composer = composerContext(threadId);
  return uploadFiles(threadId, projectOfThread(threadId), files, composer, replaces);
}
