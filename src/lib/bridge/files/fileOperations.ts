import { isWebOrMobile } from '#lib/core/platform.ts';
import { threadIdOf } from '#lib/core/routes/threads.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { getBridge } from '../access/getBridge.ts';
import type { FileState } from '../channels/threadFiles.ts';
import type { Opened } from '../device/deviceAdapter.ts';
import {
  failureMessage,
  failureReason,
  fileAccessReason,
  type FileAccessReason,
} from '../failures/failure.ts';
import { resolveAssetPath } from '../wire/artifactAddresses.ts';
import { threadOfPath } from '../wire/workspacePaths.ts';
import type { SaveAnswer } from './saveAs.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';

let viewerThread: string | null = null;

/** A viewer may show a file of another thread than that of the page. */
export function setViewerThread(threadId: string | null): void {
  viewerThread = threadId;
}

/** The thread whose files a path without one means. */
export function currentThreadId(): string | null {
  return viewerThread ?? (typeof location === 'undefined' ? null : threadIdOf(location));
}

export type FileExistsResult = FileState | { ok: false; error: string; reason?: FileAccessReason };

export async function fileExists(
  path: string,
  fallback: string | null = currentThreadId(),
): Promise<FileExistsResult> {
  const threadId = threadOfPath(path, fallback);
  if (threadId === null) return { ok: true, exists: false, bytes: 0, mtimeMs: 0 };
  try {
    return await getBridge().invoke('file:exists', { path, threadId });
  } catch (failure) {
    const reason = fileAccessReason(failureReason(failure));
    return { ok: false, error: failureMessage(failure), ...(reason && { reason }) };
  }
}

/** Lets the person keep a file on their device. */
export function saveFileAs(
  srcPath: string,
  suggestedName: string,
  threadId: string | null = currentThreadId(),
): Promise<SaveAnswer> {
  return getBridge().invoke('file:saveAs', {
    srcPath,
    suggestedName,
    ...(threadId !== null && { threadId }),
  });
}

/** Opens a file with the system; one that it cannot open is saved instead, and the answer says so. */
export async function openFile(path: string): Promise<Opened> {
  const threadId = currentThreadId();
  const asked = { path, ...(threadId !== null && { threadId }) };
  const answer = await getBridge().invoke('file:open', asked);
  if (answer.ok || !answer.notOpenable) return answer;
  void saveFileAs(path, path.split(/[/\\]/).at(-1) ?? '');
  return { ok: false, error: translate('fileViewer.notOpenable') };
}

/** Where an element of a page can load a file from. */
export function fileUrlOf(path: string, threadId?: string | null): string {
  const thread = threadOfPath(path, threadId ?? currentThreadId());
  return isWebOrMobile && thread !== null
    ? threadFileAssetPath(thread, path)
    : resolveAssetPath(path);
}

interface DownloadPlace {
  /** Whether the page speaks to the service itself. */
  web?: boolean;
  threadId?: string | null;
}

/** Where a link downloads a file from; null where no address leads to it. */
export function threadFileDownloadHref(
  path: string,
  { web = isWebOrMobile, threadId }: DownloadPlace = {},
): string | null {
  const thread = web ? threadOfPath(path, threadId ?? currentThreadId()) : null;
  try {
    return thread === null ? null : threadFileAssetPath(thread, path, '?download=1');
  } catch {
    // It leads out of the workspace.
    return null;
  }
}
